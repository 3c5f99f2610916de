namespace Nimbo;

/// <inheritdoc cref="IProfileTasks"/>
public sealed class NimboProfileTasksModule : NimboModule, IProfileTasks
{
    IProfile Profile = null!;
    FabProfileTasks FabProfileTasks = null!;

    public Signal<NimboTask> OnCompleteTask { get; } = new();
    public Signal<NimboTask> OnCompleteTaskTier { get; } = new();
    public Signal<GrantRewardResult> OnRewardGranted { get; } = new();
    public Signal<List<NimboTask>> OnTasksReseted { get; } = new();

    protected override void Init()
    {
        Profile = Get<NimboProfileModule>();
        FabProfileTasks = FabExecuter.Get<FabProfileTasks>();
    }

    // ---- Reading ----

    public void GetAllTasksFromPool(string tasksPoolID, Action<NimboGetTasksFromPoolResult>? result) =>
        FabProfileTasks.GetTasksPool(Profile.ProfileID, tasksPoolID).Report(result, (answer, r) => r.Tasks = answer.Tasks);

    public void GetTasksForProfile(string tasksPoolID, Action<NimboGetTasksForProfileResult>? result) =>
        FabProfileTasks.GetTasksForProfile(Profile.ProfileID, tasksPoolID).Report(result, Read);

    public void ResetAndGetNewTasks(string tasksPoolID, Action<NimboGetTasksForProfileResult>? result) =>
        FabProfileTasks.RegenerateNewTasks(Profile.ProfileID, tasksPoolID).Report(result, Read);

    public void GetTasksBadge(string tasksPoolID, Action<NimboBadgeResult>? result) =>
        FabProfileTasks.GetProfileTasksBadge(Profile.ProfileID, tasksPoolID).Report(result, (answer, r) => r.Count = answer.Count);

    static void Read(FunctionProfileTasksResult answer, NimboGetTasksForProfileResult r)
    {
        r.Tasks = answer.Tasks;
        r.ResetDate = answer.NextResetDate;
    }

    // ---- Progress ----

    public void AddTaskPoint(string tasksPoolID, string taskID, Action<NimboModifyProfileTaskPointsResult>? result) =>
        Modify(tasksPoolID, taskID, 1, ModifyMethod.ADD, result);

    public void AddTaskPoints(string tasksPoolID, string taskID, int points, Action<NimboModifyProfileTaskPointsResult>? result) =>
        Modify(tasksPoolID, taskID, points, ModifyMethod.ADD, result);

    public void AddTaskPoints(NimboTask task, int points, Action<NimboModifyProfileTaskPointsResult>? result) =>
        Modify(task.PoolID, task.ID, points, ModifyMethod.ADD, result);

    public void UpdateTaskPoint(string tasksPoolID, string taskID, int points, Action<NimboModifyProfileTaskPointsResult>? result) =>
        Modify(tasksPoolID, taskID, points, ModifyMethod.UPDATE, result);

    public void UpdateTaskPoint(NimboTask task, int points, Action<NimboModifyProfileTaskPointsResult>? result) =>
        Modify(task.PoolID, task.ID, points, ModifyMethod.UPDATE, result);

    void Modify(string pool, string task, int points, ModifyMethod method, Action<NimboModifyProfileTaskPointsResult>? result) =>
        FabProfileTasks.ModifyTasksPoint(Profile.ProfileID, task, pool, points, method).Report(result, Take);

    public void AddMultiplicityTasksPoint(
        string tasksPoolID,
        Dictionary<string, int> modifyPair,
        Action<NimboModifyProfileMultiplyTaskResult>? result
    ) => Modify(tasksPoolID, modifyPair, ModifyMethod.ADD, result);

    public void UpdateMultiplicityTasksPoint(
        string tasksPoolID,
        Dictionary<string, int> modifyPair,
        Action<NimboModifyProfileMultiplyTaskResult>? result
    ) => Modify(tasksPoolID, modifyPair, ModifyMethod.UPDATE, result);

    void Modify(string pool, Dictionary<string, int> points, ModifyMethod method, Action<NimboModifyProfileMultiplyTaskResult>? result) =>
        FabProfileTasks
            .ModifyTasksPoint(Profile.ProfileID, pool, method, points)
            .Report(result, (answer, r) =>
            {
                foreach (var (task, change) in answer.TasksResults)
                    Take(change, r.TasksResults[task] = new() { IsSuccess = true });
            });

    void Take(FunctionModifyTaskResult<NimboProfileTask> answer, NimboModifyProfileTaskPointsResult r)
    {
        GrantedRewards.Apply(answer.RewardResult, OnRewardGranted.Raise);
        if (answer is { CompleteTask: true, Task: { } done })
            OnCompleteTask.Raise(done);
        if (answer is { CompleteTier: true, Task: { } reached })
            OnCompleteTaskTier.Raise(reached);
        r.Read(answer);
    }

    public void PickupTaskReward(string tasksPoolID, string taskID, Action<NimboModifyProfileTaskPointsResult>? result) =>
        FabProfileTasks
            .PickupReward(Profile.ProfileID, taskID, tasksPoolID)
            .Report(result, (answer, r) =>
            {
                GrantedRewards.Apply(answer.RewardResult);
                if (answer.RewardResult is { } reward)
                    OnRewardGranted.Raise(reward);
                r.Task = answer.Task;
                r.ReceivedReward = answer.RewardResult;
            });
}
