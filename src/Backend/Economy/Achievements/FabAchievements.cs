namespace Nimbo;

/// <summary>Creates the requests about achievements.</summary>
public sealed class FabAchievements : FabExecuter
{
    public BackendCall<FunctionTasksResult<NimboTask>> GetProfileAchievements(string profileID, TasksState state) =>
        BackendCall.ToFunction<FunctionTasksResult<NimboTask>>(
            AzureFunctions.GetProfileAchievements,
            new FunctionGetAchievementsRequest { ProfileID = profileID, State = state }
        );

    public BackendCall<FunctionModifyTaskResult<NimboTask>> ModifyAchievementPoint(
        string profileID,
        string achievementID,
        int points,
        ModifyMethod method
    ) =>
        BackendCall.ToFunction<FunctionModifyTaskResult<NimboTask>>(
            AzureFunctions.AddAchievementPoints,
            new FunctionModifyAchievementPointsRequest
            {
                ProfileID = profileID,
                AchievementID = achievementID,
                Points = points,
                Method = method,
            }
        );

    public BackendCall<FunctionModifyTaskResult<NimboTask>> PickupReward(string profileID, string achievementID) =>
        BackendCall.ToFunction<FunctionModifyTaskResult<NimboTask>>(
            AzureFunctions.PickupAchievementReward,
            new FunctionIDRequest { ProfileID = profileID, ID = achievementID }
        );

    public BackendCall<FunctionModifyTaskResult<NimboTask>> ResetAchievement(string profileID, string achievementID) =>
        BackendCall.ToFunction<FunctionModifyTaskResult<NimboTask>>(
            AzureFunctions.ResetAchievement,
            new FunctionIDRequest { ProfileID = profileID, ID = achievementID }
        );

    public BackendCall<FunctionBadgeResult> GetAchievementsBadge(string profileID) =>
        BackendCall.ToFunction<FunctionBadgeResult>(AzureFunctions.GetAchievementsBadge, new FunctionBaseRequest { ProfileID = profileID });
}
