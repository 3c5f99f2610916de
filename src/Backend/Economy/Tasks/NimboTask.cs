namespace Nimbo;

public enum TaskType
{
    ONE_SHOT,
    STEPS,
    TIERED,
}

/// <summary>Whether points are added to the completed steps or replace them.</summary>
public enum ModifyMethod
{
    ADD,
    UPDATE,
}

public class NimboTaskCustomData : NimboBaseCustomData;

/// <summary>
/// A task whose progress the backend tracks, with the player's state. Without a state, the task counts as available, incomplete, and
/// already rewarded.
/// </summary>
public class NimboTask : ICustomData<NimboTaskCustomData>
{
    public string ID = "";
    public string Title = "";
    public string Description = "";
    public string Tag = "";
    public string PoolID = "";
    public TaskType Type;
    public int Steps;
    public bool IsLockedByLevel;
    public int LockLevel;
    public IntFilter LevelFilter;
    public string ExternalUrl = "";

    /// <summary>Reward of a task without tiers.</summary>
    public RewardObject? Reward;

    public List<TaskTier>? TierList;
    public BaseTaskState? TaskState;
    public ProfileEventContainer? Events;
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public bool IsComplete => TaskState is { IsComplete: true };
    public bool IsAvailable => TaskState?.IsAvailable ?? true;
    public bool Rewarded => TaskState?.Rewarded ?? true;
    public int TierIndex => TaskState?.TierIndex ?? 0;
    public int CurrentStep => TaskState?.CurrentStep ?? 0;
    public TaskTier? CurrentTier => TierList is { } tiers && TierIndex < tiers.Count ? tiers[TierIndex] : null;

    public T? GetCustomData<T>()
        where T : NimboTaskCustomData => CustomData.Read<T>(CustomRawData);

    public ProfileEventContainer? GetEvents() => Type == TaskType.TIERED ? CurrentTier?.Events : Events;

    /// <summary>Whether the task is locked at this level.</summary>
    public bool IsLevelLocking(int level) =>
        IsLockedByLevel
        && LevelFilter switch
        {
            IntFilter.EQUAL_OR_GREATER => level < LockLevel,
            IntFilter.EQUAL => level != LockLevel,
            IntFilter.EQUAL_OR_LESS => level > LockLevel,
            _ => false,
        };

    public bool IsRewardAvailable() =>
        (Type == TaskType.TIERED ? GetNotRewardedObject() : Reward) is { } reward && !reward.IsEmpty() && TaskState is { Rewarded: false };

    /// <summary>
    /// Returns the reward that hasn't been granted yet, or null. For a tiered task, returns the rewards of its completed tiers, which may
    /// be empty but not null.
    /// </summary>
    public RewardObject? GetNotRewardedObject()
    {
        if (Type == TaskType.TIERED)
            return MergeOpenTiers(tier => tier.Reward);
        return Rewarded ? null : Reward;
    }

    /// <summary>Merges the rewards of all completed tiers that haven't been granted yet.</summary>
    protected RewardObject MergeOpenTiers(Func<TaskTier, RewardObject?> rewardOf)
    {
        var merged = new RewardObject();
        if (TaskState is not { } state)
            return merged;
        foreach (var tier in (TierList ?? []).Take(state.IsComplete ? int.MaxValue : state.TierIndex))
            if (state.GrantedRewards?.Contains(tier.Index) != true)
                merged = merged.MergeReward(rewardOf(tier));
        return merged;
    }

    public void MarkAsNotRewarded()
    {
        if (TaskState is not { } state)
            return;
        state.Rewarded = false;
        state.GrantedRewards?.Clear();
    }

    public void UpdateState(BaseTaskState state) => TaskState = state;

    public void AddNewTier(TaskTier tier) => (TierList ??= []).Add(tier);

    public void RemoveLastTier()
    {
        if (TierList is { Count: > 0 } tiers)
            tiers.RemoveAt(tiers.Count - 1);
    }

    public int GetNextTierIndex() => TierList?.Count ?? 0;

    /// <summary>Returns a deep copy, which may be of a different task class.</summary>
    public T Copy<T>()
        where T : NimboTask => JsonPlugin.FromJson<T>(JsonPlugin.ToJson(this));
}

/// <summary>A task in a pool.</summary>
public sealed class NimboProfileTask : NimboTask
{
    public int Weight = 1;
}
