namespace Nimbo;

/// <summary>Backend calls for task pools. Some of them send the player's time zone, which determines when a new period begins.</summary>
public sealed class FabProfileTasks : FabExecuter
{
    public BackendCall<FunctionTasksPoolResult> GetTasksPool(string profileID, string tasksPoolID) =>
        BackendCall.ToFunction<FunctionTasksPoolResult>(
            AzureFunctions.GetProfileTasksPool,
            new FunctionProfileTasksRequest { ProfileID = profileID, TasksPoolID = tasksPoolID }
        );

    public BackendCall<FunctionProfileTasksResult> GetTasksForProfile(string profileID, string tasksPoolID) =>
        BackendCall.ToFunction<FunctionProfileTasksResult>(
            AzureFunctions.GetTasksForProfile,
            new FunctionProfileTasksRequest
            {
                ProfileID = profileID,
                TasksPoolID = tasksPoolID,
                TimeZone = DateUtils.GetZoneOffset(),
            }
        );

    public BackendCall<FunctionModifyTaskResult<NimboProfileTask>> ModifyTasksPoint(
        string profileID,
        string taskID,
        string tasksPoolID,
        int points,
        ModifyMethod method
    ) =>
        BackendCall.ToFunction<FunctionModifyTaskResult<NimboProfileTask>>(
            AzureFunctions.AddProfileTaskPoints,
            new FunctionModifyProfileTasksPointsRequest
            {
                ProfileID = profileID,
                TasksPoolID = tasksPoolID,
                TaskID = taskID,
                Points = points,
                Method = method,
                TimeZone = DateUtils.GetZoneOffset(),
            }
        );

    public BackendCall<FunctionModifyMultiplyTaskResult<NimboProfileTask>> ModifyTasksPoint(
        string profileID,
        string tasksPoolID,
        ModifyMethod method,
        Dictionary<string, int> modifyPair
    ) =>
        BackendCall.ToFunction<FunctionModifyMultiplyTaskResult<NimboProfileTask>>(
            AzureFunctions.AddProfileMuliplyTaskPoints,
            new FunctionModifyProfileMultiplyTasksPointsRequest
            {
                ProfileID = profileID,
                TasksPoolID = tasksPoolID,
                ModifyPair = modifyPair,
                Method = method,
                TimeZone = DateUtils.GetZoneOffset(),
            }
        );

    public BackendCall<FunctionModifyTaskResult<NimboProfileTask>> PickupReward(string profileID, string taskID, string tasksPoolID) =>
        BackendCall.ToFunction<FunctionModifyTaskResult<NimboProfileTask>>(
            AzureFunctions.PickupProfileTaskReward,
            new FunctionProfileTasksRequest
            {
                ProfileID = profileID,
                TaskID = taskID,
                TasksPoolID = tasksPoolID,
            }
        );

    public BackendCall<FunctionProfileTasksResult> RegenerateNewTasks(string profileID, string tasksPoolID) =>
        BackendCall.ToFunction<FunctionProfileTasksResult>(
            AzureFunctions.ResetProfileTasks,
            new FunctionProfileTasksRequest
            {
                ProfileID = profileID,
                TasksPoolID = tasksPoolID,
                TimeZone = DateUtils.GetZoneOffset(),
            }
        );

    public BackendCall<FunctionBadgeResult> GetProfileTasksBadge(string profileID, string tasksPoolID) =>
        BackendCall.ToFunction<FunctionBadgeResult>(
            AzureFunctions.GetProfileTasksBadge,
            new FunctionProfileTasksRequest { ProfileID = profileID, TasksPoolID = tasksPoolID }
        );
}
