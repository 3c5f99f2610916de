using Nimbo;

namespace ZarnServices;

[CloudFunctions]
static class ProfileTaskFunctions
{
    /// <summary>The whole pool, without anybody's progress.</summary>
    public static FunctionTasksPoolResult GetProfileTasksPool(PlayerCall call, FunctionProfileTasksRequest body) =>
        new() { Tasks = TaskPools.Find(call, body.TasksPoolID).Tasks ?? [] };

    public static FunctionProfileTasksResult GetTasksForProfile(PlayerCall call, FunctionProfileTasksRequest body) =>
        TaskPools.Show(call, body.TasksPoolID, PlayerTime.Of(call, body.TimeZone));

    public static FunctionProfileTasksResult ResetProfileTasks(PlayerCall call, FunctionProfileTasksRequest body)
    {
        var time = PlayerTime.Of(call, body.TimeZone);
        TaskPools.Open(call, body.TasksPoolID, time).ResetAll();
        return TaskPools.Show(call, body.TasksPoolID, time);
    }

    public static FunctionModifyTaskResult<NimboProfileTask> AddProfileTaskPoints(PlayerCall call,
        FunctionModifyProfileTasksPointsRequest body) =>
        TaskPools.Open(call, body.TasksPoolID, PlayerTime.Of(call, body.TimeZone)).AddPoints(body.TaskID, body.Points, body.Method);

    public static FunctionModifyMultiplyTaskResult<NimboProfileTask> AddProfileMuliplyTaskPoints(PlayerCall call,
        FunctionModifyProfileMultiplyTasksPointsRequest body)
    {
        var tasks = TaskPools.Open(call, body.TasksPoolID, PlayerTime.Of(call, body.TimeZone));
        return new() { TasksResults = body.ModifyPair.ToDictionary(change => change.Key,
            change => tasks.AddPoints(change.Key, change.Value, body.Method)) };
    }

    // These two don't say the player's zone.
    public static FunctionModifyTaskResult<NimboProfileTask> PickupProfileTaskReward(PlayerCall call, FunctionProfileTasksRequest body) =>
        TaskPools.Open(call, body.TasksPoolID, PlayerTime.Of(call)).Collect(body.TaskID);
    public static FunctionBadgeResult GetProfileTasksBadge(PlayerCall call, FunctionProfileTasksRequest body) =>
        new() { Count = TaskPools.Open(call, body.TasksPoolID, PlayerTime.Of(call)).RewardsWaiting };
}
