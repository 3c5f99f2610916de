namespace Nimbo;

public enum BattlePassRewardType
{
    DEFAULT,
    PREMIUM,
}

public enum NimboPurchaseType
{
    NOT_CONSUMABLE,
    CONSUMABLE,
}

public class NimboBattlePassCustomData : NimboBaseCustomData
{
    public string Tag = "";
}

/// <summary>A battle pass: a series of levels with rewards, available for a limited time.</summary>
public sealed class BattlePassInstance : ICustomData<NimboBattlePassCustomData>
{
    public const string BattlePassPrefix = "battle_pass_";
    public const string FreeTicketID = "free";

    public string ID = "";

    /// <summary>ID of the current season.</summary>
    public string InstanceID = "";

    public bool IsActive;
    public string DisplayName = "";
    public string Description = "";
    public bool ExtraLevelsEnabled;
    public bool TasksEnabled;
    public string TasksPoolID = "";
    public bool BankEnabled;
    public RewardDelivery? BankRewardDelivery;
    public bool AutomaticRewardOnEnd;
    public RewardDelivery? AutomaticRewardDelivery;
    public bool TimeLimitedRewardEnabled;

    /// <summary>Number of levels whose rewards unlock each day. 0 means no limit.</summary>
    public int AvailableRewardsPerDay;

    public float GainExpMultiplier;

    /// <summary>Experience needed for each level.</summary>
    public int ExpStep = 100;

    public int DurationInHours;
    public DateTime? StartDate;
    public DateTime? EndDate;
    public List<BattlePassLevel>? LevelTree;
    public List<BattlePassLevel>? ExtraLevelTree;
    public BattlePassTicket? FreeTicket;
    public List<BattlePassTicket>? PaidTickets;
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => true;

    public T? GetCustomData<T>()
        where T : NimboBattlePassCustomData => CustomData.Read<T>(CustomRawData);

    public BattlePassTicket GetFreeTicket() =>
        FreeTicket ??= new()
        {
            ID = FreeTicketID,
            BattlePassID = ID,
            ExpMultiply = 1f,
        };

    public List<BattlePassTicket> GetPaidTickets() => PaidTickets ??= [];

    public void AddTicket(BattlePassTicket ticket) => GetPaidTickets().Add(ticket);

    public void RemoveTicket(BattlePassTicket ticket)
    {
        if (PaidTickets?.Remove(ticket) == true)
            PaidTickets.TrimExcess();
    }

    /// <summary>Returns the main levels, followed by the extra levels if the pass has them.</summary>
    public List<BattlePassLevel> GetLevelTree() => ExtraLevelsEnabled ? [.. LevelTree ?? [], .. ExtraLevelTree ?? []] : LevelTree ?? [];

    public int GetMaxLevelCount() => GetLevelTree().Count;

    public int GetMaxExpValue() => GetMaxLevelCount() * ExpStep;

    /// <summary>Returns the number of levels open to the player. Extra levels have to be paid for.</summary>
    public int CountReachable(BattlePassInstanceAccess access) =>
        access.ExtraLevelAccess || !ExtraLevelsEnabled ? GetMaxLevelCount() : LevelTree?.Count ?? 0;

    /// <summary>Returns the number of levels that the player can still gain.</summary>
    public int LevelsLeft(BattlePassUserInfo state) => Math.Max(CountReachable(state) - 1 - state.PlayerLevel, 0);

    public string GetEventID() => BattlePassPrefix + ID;

    public List<BattlePassBankLevel> GetBankLevels(int profilePassLevel, bool available) =>
        [
            .. GetLevelTree()
                .Select((level, index) => (level.BankReward, index))
                .Where(one => one.BankReward?.IsEmpty() == false)
                .Select(one => new BattlePassBankLevel
                {
                    TargetIndex = one.index,
                    Reward = one.BankReward,
                    Available = available,
                    Reached = one.index <= profilePassLevel,
                }),
        ];
}
