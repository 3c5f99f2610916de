using Nimbo;

namespace ZarnServices;

[CloudFunctions]
static class AchievementFunctions
{
    public static FunctionTasksResult<NimboTask> GetProfileAchievements(PlayerCall call, FunctionGetAchievementsRequest body) =>
        new()
        {
            Tasks = Of(call).Tasks.FindAll(task => body.State == TasksState.ALL || task.IsComplete == (body.State == TasksState.COMPLETED)),
            EntityLevel = Levels.Of(call, call.Player).CurrentLevel,
            AutoReward = call.Content.Achievements.AutomaticReward,
        };

    [InternalOnly]
    public static FunctionModifyTaskResult<NimboTask> AddAchievementPoints(PlayerCall call, FunctionModifyAchievementPointsRequest body) =>
        Of(call).AddPoints(body.AchievementID, body.Points, body.Method);

    public static FunctionModifyTaskResult<NimboTask> PickupAchievementReward(PlayerCall call, FunctionIDRequest body) =>
        Of(call).Collect(body.ID);

    public static FunctionModifyTaskResult<NimboTask> ResetAchievement(PlayerCall call, FunctionIDRequest body) => Of(call).Reset(body.ID);

    public static FunctionBadgeResult GetAchievementsBadge(PlayerCall call, FunctionBaseRequest body) =>
        new() { Count = Of(call).RewardsWaiting };

    internal static TaskBook<NimboTask> Of(PlayerCall call) =>
        new(call, "achievements", call.Content.Achievements.Tasks ?? [], call.Content.Achievements.AutomaticReward);
}
