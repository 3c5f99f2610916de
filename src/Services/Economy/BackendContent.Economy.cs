using Nimbo;

namespace ZarnServices;

public sealed partial class BackendContent
{
    public List<StoreSetup> Stores { get; init; } = [];
    public List<EventSetup> Events
    {
        get;
        init => field = EventRuns.Checked(value);
    } = [];
    public AchievementsData Achievements { get; init; } = new();

    /// <summary>By id: "dailytasks".</summary>
    public Dictionary<string, ProfilePeriodTasksData> TaskPools { get; init; } = [];
    public List<CalendarInstance> Calendars { get; init; } = [];
    public RouletteTable Roulette { get; init; } = new();
    public int RouletteSpinsPerDay { get; init; }
    public List<BattlePassInstance> BattlePasses { get; init; } = [];

    /// <summary>For a pass's last premium level, another one each season. Empty: the pass keeps its own.</summary>
    public List<SeasonPrize> SeasonPrizes { get; init; } = [];

    /// <summary>Ids of achievements and pass tasks that grow with a task's points or with things of a category.</summary>
    public Dictionary<string, string[]> GoalsOf { get; init; } = [];

    /// <summary>The offer that a new player finds; empty for none.</summary>
    public string WelcomeOffer { get; init; } = "";

    /// <summary>What nobody can beat who really plays, by currency, <see cref="BoosterEffect.Experience"/> and task: for players on
    /// other machines. What isn't named is never earned by play.</summary>
    public Dictionary<string, int> MostEarnedInAnHour { get; init; } = [];

    /// <summary>Given to who has none.</summary>
    public string FirstCar { get; init; } = "";

    /// <summary>The item that comes after an advert.</summary>
    public string AdvertGift { get; init; } = "";

    /// <summary>By item id.</summary>
    public Dictionary<string, BoosterEffect> Boosters { get; init; } = [];
}

/// <summary>A thing of which nobody needs two, and what who has it gets in its place.</summary>
public sealed record SeasonPrize(string Item, RewardObject Reward, RewardObject Worth);

/// <summary>A store as a designer sets it up.</summary>
public sealed class StoreSetup
{
    public required NimboStoreTitle Title { get; init; }
    public NimboStoreMeta Settings { get; init; } = new() { Enable = true };
    public required List<StoreSlot> Slots { get; init; }
}

/// <summary>One place on a shelf; the prices are those before a discount.</summary>
public sealed record StoreSlot(string ItemID, Dictionary<string, uint> Prices, NimboStoreItemMeta Settings);

/// <summary>A server event: what players see of it, with its schedule, and what it does.</summary>
public sealed record EventSetup(NimboEvent Shown, EventMetaData Settings);
