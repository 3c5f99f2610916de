namespace Nimbo;

// Examples of custom data for designers. The game reads none of them.

public enum SwordHand
{
    ONE_HAND_WEPOAN,
    TWO_HAND_WEAPON,
}

public enum BattlePassType
{
    SIMPLE,
    PREMIUM,
}

// Items, their upgrade levels, and recipes.
public sealed class SellData : NimboItemCustomData
{
    public int sellPrice;
}

public sealed class PotionData : NimboItemCustomData
{
    public int Health;
    public int Duration;
}

public sealed class ShieldData : NimboItemCustomData
{
    public int Block;
    public int Armor;
    public int Bonus;
}

public sealed class SwordData : NimboItemCustomData
{
    public string Command = "";
    public int Attack;
    public float Speed;
    public int Bonus;
    public bool IsHeroic;
    public SwordHand Hand;
}

public sealed class CarUpgradeData : NimboUpgradeItemCustomData
{
    public float maxSpeedUpgData;
    public float engineUpgData;
    public float handlingUpgData;
    public float brakeUpgData;
    public float durabilityUpgData;
}

public sealed class ArmorUpgradeData : NimboUpgradeItemCustomData
{
    public int Defence;
    public float ChanceToDodge;
    public float BlockChance;
    public string Label = "";
}

public sealed class SwordUpgradeData : NimboUpgradeItemCustomData
{
    public int Attack;
    public float AttackSpeed;
    public float CritChance;
    public string Label = "";
}

public sealed class RecipeData1 : NimboRecipeCustomData
{
    public string Description = "";
}

public sealed class RecipeData2 : NimboRecipeCustomData
{
    public int SomeTestData;
}

// Battle passes, calendars, currency packs, events, notifications.
public sealed class BattlePassTestData : NimboBattlePassCustomData
{
    public string SomeString = "";
    public int SomeIntData;
    public float SomeFloatData;
    public BattlePassType Type;
    public List<int> TestList = [];
}

public sealed class CalendarData1 : NimboCalendarCustomData
{
    public string TestString = "";
    public int TestInt;
}

public sealed class CalendarData2 : NimboCalendarCustomData
{
    public float TestFloat;
    public bool TestBool;
}

public sealed class CurrencyData1 : NimboCurrencyPackCustomData
{
    public string SomeString = "";
    public int SomeIntData;
    public float SomeFloatData;
    public List<string> SomeList = [];
}

public sealed class CurrencyData2 : NimboCurrencyPackCustomData
{
    public string SomeDescription = "";
}

public sealed class EventCustomData1 : NimboEventsCustomData
{
    public string ConnectedTournamentID = "";
}

public sealed class EventCustomData2 : NimboEventsCustomData
{
    public string AdditionalInfo = "";
}

public sealed class NotificationData1 : NimboNotificationCustomData
{
    public string TestString = "";
    public int TestInt;
}

public sealed class NotificationData2 : NimboNotificationCustomData
{
    public string TestString2 = "";
    public int TestBool;
}

// Stores, tasks, title data.
public sealed class StoreData1 : NimboStoreCustomData
{
    public bool IsSpecial;
    public string Tag = "";
}

public sealed class StoreData2 : NimboStoreCustomData
{
    public string Label = "";
    public List<string> SomeList = [];
}

public sealed class StoreItemData1 : NimboStoreItemCustomData
{
    public bool IsSpecial;
    public string Data = "";
}

public sealed class StoreItemData2 : NimboStoreItemCustomData
{
    public int Rating;
    public float Width;
}

public sealed class TaskData1 : NimboTaskCustomData
{
    public string TestString = "";
    public int TestInt;
}

public sealed class TaskData2 : NimboTaskCustomData
{
    public float TestFloat;
    public bool TestBool;
}

public sealed class TitleDataExample1 : TitleCustomData
{
    public bool ExtremeMode;
    public string ActiveTasksPoolID = "";
}

public sealed class TitleDataExample2 : TitleCustomData
{
    public float PlayerMoveSpeed;
    public int AvailableTasksCount;
    public string ActiveBattlePassID = "";
}

public sealed class TitleDataExample3 : TitleCustomData
{
    public List<string> EnemyList = [];
    public List<int> AvaliableLevels = [];
    public List<int> AvaliableLevels2 = [];
}

// Arguments of functions that events and tasks call.
public sealed class FunctionEventRequestExample1 : ExecuteFunctionEventArgs
{
    public string TitleID = "";
    public int TestInt;
}

public sealed class FunctionEventRequestExample2 : ExecuteFunctionEventArgs
{
    public string Data = "";
    public float TestFloat;
}

public sealed class FunctionRequestExample1 : ExecuteFunctionProfileArgs
{
    public string EventID = "";
    public int TestInt;
}

public sealed class FunctionRequestExample2 : ExecuteFunctionProfileArgs
{
    public string Data = "";
    public float TestFloat;
}
