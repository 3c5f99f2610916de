namespace Nimbo;

public enum TaskType
{
    ONE_SHOT,
    STEPS,
    TIERED,
}

/// <summary>Add the points to the steps made, or set the steps to them.</summary>
public enum ModifyMethod
{
    ADD,
    UPDATE,
}

public class NimboTaskCustomData : NimboBaseCustomData;

/// <summary>
/// A goal that the backend keeps count of, with where the player stands in it. Without a state it reads as open, not
/// complete and nothing to collect.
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

    /// <summary>What a task without tiers gives.</summary>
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

    /// <summary>The player's level keeps the task closed.</summary>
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

    /// <summary>What is still to collect. Of a task with tiers always an object, maybe an empty one.</summary>
    public RewardObject? GetNotRewardedObject() =>
        Type == TaskType.TIERED ? MergeOpenTiers(tier => tier.Reward)
        : Rewarded ? null
        : Reward;

    /// <summary>The rewards of all reached tiers that weren't given yet, in one.</summary>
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

    /// <summary>Deep, also as another class of task.</summary>
    public T Copy<T>()
        where T : NimboTask => JsonPlugin.FromJson<T>(JsonPlugin.ToJson(this));
}

/// <summary>A task of a pool.</summary>
public sealed class NimboProfileTask : NimboTask
{
    public int Weight = 1;
}
