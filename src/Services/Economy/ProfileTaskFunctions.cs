using Nimbo;

namespace ZarnServices;

[CloudFunctions]
static class ProfileTaskFunctions
{
    /// <summary>Returns the whole pool, without progress.</summary>
    public static FunctionTasksPoolResult GetProfileTasksPool(PlayerCall call, FunctionProfileTasksRequest body) =>
        new() { Tasks = TaskPools.Find(call, body.TasksPoolID).Tasks ?? [] };

    public static FunctionProfileTasksResult GetTasksForProfile(PlayerCall call, FunctionProfileTasksRequest body) =>
        TaskPools.Show(call, body.TasksPoolID, PlayerTime.Of(call, body.TimeZone));

    public static FunctionProfileTasksResult ResetProfileTasks(PlayerCall call, FunctionProfileTasksRequest body)
    {
        var time = PlayerTime.Of(call, body.TimeZone);
        TaskPools.Open(call, body.TasksPoolID).ResetAll();
        return TaskPools.Show(call, body.TasksPoolID, time);
    }

    public static FunctionModifyTaskResult<NimboProfileTask> AddProfileTaskPoints(
        PlayerCall call,
        FunctionModifyProfileTasksPointsRequest body
    )
    {
        PlayerTime.Of(call, body.TimeZone);
        if (call.IsFromOutside && body.Method != ModifyMethod.ADD)
            throw Refusal.Logged("Task progress can't go down.");
        Earnings.Count(call, body.TaskID, body.Points);
        return Add(call, body.TasksPoolID, body.TaskID, body.Points, body.Method);
    }

    [InternalOnly]
    public static FunctionModifyMultiplyTaskResult<NimboProfileTask> AddProfileMuliplyTaskPoints(
        PlayerCall call,
        FunctionModifyProfileMultiplyTasksPointsRequest body
    )
    {
        PlayerTime.Of(call, body.TimeZone);
        return new()
        {
            TasksResults = body.ModifyPair.ToDictionary(
                change => change.Key,
                change => Add(call, body.TasksPoolID, change.Key, change.Value, body.Method)
            ),
        };
    }

    /// <summary>Changes a task's points. Added points show what the player has done, so they also count toward other goals.</summary>
    static FunctionModifyTaskResult<NimboProfileTask> Add(PlayerCall call, string pool, string task, int points, ModifyMethod method)
    {
        var result = TaskPools.Open(call, pool).AddPoints(task, points, method);
        if (method == ModifyMethod.ADD)
            Goals.Count(call, task, points);
        return result;
    }

    // These two requests don't contain the player's time zone, so the last known one is used.
    public static FunctionModifyTaskResult<NimboProfileTask> PickupProfileTaskReward(PlayerCall call, FunctionProfileTasksRequest body) =>
        TaskPools.Open(call, body.TasksPoolID).Collect(body.TaskID);

    public static FunctionBadgeResult GetProfileTasksBadge(PlayerCall call, FunctionProfileTasksRequest body) =>
        new() { Count = TaskPools.Open(call, body.TasksPoolID).RewardsWaiting };
}
