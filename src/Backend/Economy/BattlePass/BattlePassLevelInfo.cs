namespace Nimbo;

/// <summary>
/// State of a level for a player, as shown on screen: whether its rewards are collected, available or locked, and until when.
/// </summary>
public sealed class BattlePassLevelInfo
{
    public string BattlePassID = "";
    public BattlePassLevel? LevelDetail;
    public int LevelIndex;
    public int ProfilePassLevel;
    public int ExpOfCurrentLevel;
    public int ExpStep;
    public bool IsPassActive;
    public bool PremiumAccess;
    public bool ExtraLevelAccess;
    public bool IsExtraLevel;
    public bool IsPremiumRewardCollected;
    public bool IsDefaultRewardCollected;
    public bool IsLast;
    public int MaxIndex;
    public BattlePassInstance PassInstance;
    public BattlePassUserInfo State;

    public BattlePassLevelInfo(BattlePassInstance pass, BattlePassUserInfo state, BattlePassLevel level, int index, int maxIndex)
    {
        PassInstance = pass;
        State = state;
        MaxIndex = maxIndex;
        BattlePassID = state.BattlePassID;
        ProfilePassLevel = state.PlayerLevel;
        ExpOfCurrentLevel = state.ExpOfCurrentLevel;
        IsPassActive = state.IsActive;
        PremiumAccess = state.PremiumAccess;
        ExtraLevelAccess = state.ExtraLevelAccess;
        ExpStep = pass.ExpStep;
        IsLast = index == maxIndex;
        RebuildLevel(level, index);
    }

    /// <summary>Returns all levels of the pass, or an empty list if the pass or the player's state is missing.</summary>
    public static List<BattlePassLevelInfo> CreateAll(BattlePassInstance? pass, BattlePassUserInfo? state)
    {
        if (pass?.LevelTree is null || state is null)
            return [];
        var levels = pass.GetLevelTree();
        return [.. levels.Select((level, index) => new BattlePassLevelInfo(pass, state, level, index, levels.Count - 1))];
    }

    public void RebuildLevel(BattlePassLevel level, int index)
    {
        LevelDetail = level;
        LevelIndex = index;
        IsExtraLevel = level.IsExtraLevel;
        IsDefaultRewardCollected = State.CollectedSimpleReward?.Contains(index) == true;
        IsPremiumRewardCollected = State.CollectedPremiumReward?.Contains(index) == true;
    }

    public void ForceEnablePass() => IsPassActive = true;

    /// <summary>Marks a reward as collected after a successful claim. Changes only this object.</summary>
    public void CollectReward(BattlePassRewardType type)
    {
        if (type == BattlePassRewardType.PREMIUM)
            IsPremiumRewardCollected = true;
        if (type == BattlePassRewardType.DEFAULT)
            IsDefaultRewardCollected = true;
    }

    public RewardObject? GetReward(BattlePassRewardType type) =>
        type switch
        {
            BattlePassRewardType.PREMIUM => (LevelDetail ??= new()).PremiumReward,
            BattlePassRewardType.DEFAULT => (LevelDetail ??= new()).DefaultReward,
            _ => null,
        };

    public bool IsRewardCollected(BattlePassRewardType type) =>
        type == BattlePassRewardType.PREMIUM && IsPremiumRewardCollected
        || type == BattlePassRewardType.DEFAULT && IsDefaultRewardCollected;

    public bool IsExtraLevelLocked() => IsExtraLevel && !ExtraLevelAccess;

    public bool IsCurrent() => LevelIndex == ProfilePassLevel;

    public bool IsPassed() => LevelIndex < ProfilePassLevel;

    /// <summary>Uses the time of the game's clock if there is no date.</summary>
    public bool IsRewardLockedByTimer(DateTime? requestDate = null) =>
        LimitStart is { } start
        && start.AddDays(LevelIndex / PassInstance.AvailableRewardsPerDay) > (requestDate?.ToUniversalTime() ?? Game.Current.Clock.UtcNow);

    /// <summary>Returns the date when the next level's rewards unlock, or null if there is no daily limit.</summary>
    public DateTime? GetLimitDate(DateTime? requestDate = null) =>
        LimitStart?.AddDays((LevelIndex + 1) / PassInstance.AvailableRewardsPerDay);

    DateTime? LimitStart =>
        PassInstance is { TimeLimitedRewardEnabled: true, AvailableRewardsPerDay: not 0 } && !State.DisableTimeLimit
            ? State.LimitStartDate
            : null;

    public bool IsRewardLocked(BattlePassRewardType type) =>
        IsPassActive && (IsExtraLevelLocked() || type == BattlePassRewardType.PREMIUM && !PremiumAccess || IsRewardLockedByTimer());

    /// <summary>Whether the player can collect the reward now. The current level counts as reached.</summary>
    public bool IsRewardAvailableToCollect(BattlePassRewardType type) =>
        IsKnown(type)
        && !IsRewardCollected(type)
        && (type != BattlePassRewardType.PREMIUM || PremiumAccess)
        && LevelIndex <= ProfilePassLevel
        && IsPassActive
        && !IsRewardLocked(type);

    /// <summary>Whether the reward is shown without dimming.</summary>
    public bool RewardIsActive(BattlePassRewardType type)
    {
        if (!IsKnown(type) || (LevelIndex <= ProfilePassLevel || IsRewardLockedByTimer()) && !IsRewardAvailableToCollect(type))
            return false;
        return (type != BattlePassRewardType.PREMIUM || PremiumAccess) && IsPassActive && !IsExtraLevelLocked();
    }

    static bool IsKnown(BattlePassRewardType type) => type is BattlePassRewardType.DEFAULT or BattlePassRewardType.PREMIUM;
}
