namespace Nimbo;

/// <summary>Tasks from pools, which give the player new ones each day or week. The backend tracks the progress and the periods.</summary>
public interface IProfileTasks
{
    Signal<NimboTask> OnCompleteTask { get; }
    Signal<NimboTask> OnCompleteTaskTier { get; }
    Signal<GrantRewardResult> OnRewardGranted { get; }

    /// <summary>Never raised.</summary>
    Signal<List<NimboTask>> OnTasksReseted { get; }

    void GetAllTasksFromPool(string tasksPoolID, Action<NimboGetTasksFromPoolResult>? result);
    void GetTasksForProfile(string tasksPoolID, Action<NimboGetTasksForProfileResult>? result);
    void AddMultiplicityTasksPoint(
        string tasksPoolID,
        Dictionary<string, int> modifyPair,
        Action<NimboModifyProfileMultiplyTaskResult>? result
    );
    void UpdateMultiplicityTasksPoint(
        string tasksPoolID,
        Dictionary<string, int> modifyPair,
        Action<NimboModifyProfileMultiplyTaskResult>? result
    );
    void AddTaskPoint(string tasksPoolID, string taskID, Action<NimboModifyProfileTaskPointsResult>? result);
    void AddTaskPoints(string tasksPoolID, string taskID, int points, Action<NimboModifyProfileTaskPointsResult>? result);
    void AddTaskPoints(NimboTask task, int points, Action<NimboModifyProfileTaskPointsResult>? result);
    void UpdateTaskPoint(string tasksPoolID, string taskID, int points, Action<NimboModifyProfileTaskPointsResult>? result);
    void UpdateTaskPoint(NimboTask task, int points, Action<NimboModifyProfileTaskPointsResult>? result);
    void PickupTaskReward(string tasksPoolID, string taskID, Action<NimboModifyProfileTaskPointsResult>? result);
    void ResetAndGetNewTasks(string tasksPoolID, Action<NimboGetTasksForProfileResult>? result);
    void GetTasksBadge(string tasksPoolID, Action<NimboBadgeResult>? result);
}
