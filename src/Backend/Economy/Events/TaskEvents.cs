namespace Nimbo;

public enum TaskEventType
{
    UPDATE_PROFILE_EXP_MULTIPLY,
    RESET_PROFILE_LEADERBOARD,
    ENANLE_OR_DISABLE_STORE,
    SET_STORE_ITEM_PRICE,
    ENABLE_OR_DISABLE_ITEM_IN_STORE,
    START_STORE_GLOBAL_SPECIAL_OFFER,
    STOP_STORE_GLOBAL_SPECIAL_OFFER,
    SEND_MESSAGE_TO_CHAT,
    ENABLE_OR_DISABLE_CALENDAR,
    START_BATTLE_PASS,
    STOP_BATTLE_PASS,
    SEND_NOTIFICATION,
    UPDATE_TITLE_DATA,
    EXECUTE_FUNCTION,
    REWARD_MEMBERS_OF_TOP_CLAN,
    EXECUTE_EVENTS_FOR_MEMBERS_OF_TOP_CLAN,
}

public class TaskEvent : EventRecord<TaskEventType>;

public sealed class TaskEventContainer : EventContainer<TaskEvent, TaskEventContainer>;

// The content of each event type, in the order of the types.

public sealed class TaskSetProfileExpMultiplyEvent : TaskEvent
{
    public float ExpMultiply;
}

public sealed class TaskResetLeaderboardEvent : TaskEvent
{
    public string StatisticName = "";
}

public sealed class TaskSetStoreActivityEvent : TaskEvent
{
    public string StoreID = "";
    public bool Enabled;
}

public sealed class TaskSetStoreItemPriceEvent : TaskEvent
{
    public string StoreID = "";
    public string ItemID = "";
    public string CurrencyCode = "";
    public int CurrencyValue;
}

public sealed class TaskSetItemStoreActivityEvent : TaskEvent
{
    public string StoreID = "";
    public string ItemID = "";
    public bool Enabled;
}

public sealed class TaskStartSpecialOfferEvent : TaskEvent
{
    public string ItemID = "";
}

public sealed class TaskStopSpecialOfferEvent : TaskEvent
{
    public string ItemID = "";
}

public sealed class TaskSendMessageToChatEvent : TaskEvent
{
    public string ChatID = "";
    public string ChatMessage = "";
}

public sealed class TaskSetCalendarActivityEvent : TaskEvent
{
    public string CalendarID = "";
    public bool Enabled;
}

public sealed class TaskStartBattlePassEvent : TaskEvent
{
    public string BattlePassID = "";
}

public sealed class TaskStopBattlePassEvent : TaskEvent
{
    public string BattlePassID = "";
}

public sealed class TaskSendNotificationEvent : TaskEvent
{
    public string NotificationID = "";
}

public sealed class TaskUpdateTitleDataEvent : TaskEvent
{
    public string TitleID = "";
    public string RawDataToUpdate = "";
}

public sealed class TaskExecuteFunctionEvent : TaskEvent
{
    public string FunctionName = "";
    public string RequestRaw = "";
}

public sealed class TaskRewardMembersOfTopClansEvent : TaskEvent
{
    public RewardObject? Reward;
    public int nTop;
    public string StatisticName = "";
}

public sealed class TaskExecuteEventMembersOfTopClansEvent : TaskEvent
{
    public ProfileEventContainer? Events;
    public int nTop;
    public string StatisticName = "";
}

public sealed class ProfileSetCustomDataEvent : ProfileEvent
{
    public string DataKey = "";
    public string DataValue = "";
}

public sealed class ProfileUpdateStatisticEvent : ProfileEvent
{
    public string StatisticName = "";
    public int StatisticValue;
}

public sealed class ProfileAddStatisticEvent : ProfileEvent
{
    public string StatisticName = "";
    public int StatisticValue;
}

public sealed class ProfileGrantSpefialOfferEvent : ProfileEvent
{
    public string SpecialOfferItemID = "";
}

public sealed class ProfileExecuteFunctionEvent : ProfileEvent
{
    public string FunctionName = "";
    public string RequestRaw = "";
}

public sealed class ProfileAddAchievementPointEvent : ProfileEvent
{
    public string AchievementID = "";
    public int Points;
}

public sealed class ProfileGrantCalendarEvent : ProfileEvent
{
    public string CalendarID = "";
}

public sealed class ProfileSendNotificationEvent : ProfileEvent
{
    public string NotificationID = "";
}

public sealed class ProfileGrantAvatarEvent : ProfileEvent
{
    public string AvatarID = "";
}

public sealed class ProfileConvertStatisticToExpEvent : ProfileEvent
{
    public string StatisticName = "";
}

public sealed class ClanSetCustomDataEvent : ClanEvent
{
    public string DataKey = "";
    public string DataValue = "";
}

public sealed class ClanUpdateStatisticEvent : ClanEvent
{
    public string StatisticName = "";
    public int StatisticValue;
}

public sealed class ClanAddStatisticEvent : ClanEvent
{
    public string StatisticName = "";
    public int StatisticValue;
}

public sealed class ClanExecuteFunctionEvent : ClanEvent
{
    public string FunctionName = "";
    public string RequestRaw = "";
}
