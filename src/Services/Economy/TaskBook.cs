using Nimbo;

namespace ZarnServices;

/// <summary>Where one player stands in a row of tasks: counts points, and gives each reward once.</summary>
sealed class TaskBook<T>(PlayerCall call, string stateName, IEnumerable<T> definitions, bool givesAtOnce = false, int period = 0) where T
    : NimboTask
{
    /// <summary>A new period begins with empty pages.</summary>
    sealed class Pages { public int Period; public Dictionary<string, BaseTaskState> States = []; }

    readonly Pages pages = call.State<Pages>(stateName) is var kept && kept.Period >= period ? kept : new() { Period = period };
    readonly int level = Levels.Of(call, call.Player).CurrentLevel;

    /// <summary>Each with its state.</summary>
    public List<T> Tasks => [.. definitions.Select(WithState)];
    public int RewardsWaiting => Tasks.Count(task => task.IsRewardAvailable() && IsReached(task));

    public FunctionModifyTaskResult<T> AddPoints(string id, int points, ModifyMethod method)
    {
        var task = Find(id);
        var state = task.TaskState!;
        if (!state.IsAvailable) throw new Refusal("That task isn't open yet.", ErrorCode.TASKS_NOT_AVAILABLE);
        // Reports go on coming after the last step: that is no mistake of the player's.
        if (state.IsComplete) return new() { Task = task };

        var tier = state.TierIndex;
        var steps = StepsOf(task);
        state.CurrentStep = (int)Math.Clamp(method == ModifyMethod.ADD ? (long)state.CurrentStep + points : points, 0, steps);
        if (task is { Type: TaskType.TIERED, TierList: { } tiers })
        {
            // A reached tier stays reached, also when the steps are set back.
            state.TierIndex = Math.Max(tier, tiers.TakeWhile(one => one.AddPoints(0, state.CurrentStep)).Count());
            ShowSteps(task);
        }
        state.IsComplete = state.CurrentStep >= steps;
        var result = new FunctionModifyTaskResult<T> { Task = task, CompleteTask = state.IsComplete,
            CompleteTier = state.TierIndex > tier };
        if (givesAtOnce && (result.CompleteTask || result.CompleteTier) && task.IsRewardAvailable()) result.RewardResult = Give(task);
        Save(task);
        return result;
    }

    public FunctionModifyTaskResult<T> Collect(string id)
    {
        var task = Find(id);
        if (task.Rewarded) throw new Refusal("That reward was collected already.", ErrorCode.TASK_ALREADY_REWARDED);
        if (!task.IsRewardAvailable() || !IsReached(task))
            throw new Refusal("There is nothing to collect yet.", ErrorCode.TASK_NOT_COMPLETE);
        var reward = Give(task);
        Save(task);
        return new() { Task = task, RewardResult = reward };
    }

    public FunctionModifyTaskResult<T> Reset(string id)
    {
        pages.States.Remove(id);
        var task = Find(id);
        Save(task);
        return new() { Task = task };
    }

    public void ResetAll()
    {
        pages.States.Clear();
        call.SaveState(stateName, pages);
    }

    T Find(string id) => definitions.FirstOrDefault(task => task.ID == id) is { } task ? WithState(task)
        : throw new Refusal($"There is no task \"{id}\".", ErrorCode.TASK_ID_NOT_FOUND);

    T WithState(T definition)
    {
        var task = definition.Copy<T>();
        task.TaskState = pages.States.GetValueOrDefault(task.ID) ?? new();
        task.TaskState.IsAvailable = !task.IsLevelLocking(level);
        ShowSteps(task);
        return task;
    }

    static void ShowSteps(T task)
    {
        foreach (var tier in task.TierList ?? []) tier.CurrentSteps = Math.Min(task.CurrentStep, tier.StepsToComplete);
    }

    static int StepsOf(T task) => task.Type switch
    {
        TaskType.ONE_SHOT => 1,
        TaskType.TIERED => task.TierList is { Count: > 0 } tiers ? tiers[^1].StepsToComplete : 1,
        _ => Math.Max(1, task.Steps),
    };

    static bool IsReached(T task) => task.IsComplete || task.Type == TaskType.TIERED;

    GrantRewardResult Give(T task)
    {
        var reward = Rewards.Grant(call, task.GetNotRewardedObject()!);
        var state = task.TaskState!;
        state.MarkRewardsAsGranted();
        // With tiers there may be more to come.
        state.Rewarded = state.IsComplete;
        return reward;
    }

    void Save(T task)
    {
        pages.States[task.ID] = task.TaskState!;
        call.SaveState(stateName, pages);
    }
}
