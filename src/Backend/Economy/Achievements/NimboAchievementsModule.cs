namespace Nimbo;

/// <inheritdoc cref="IAchievements"/>
public sealed class NimboAchievementsModule : NimboModule, IAchievements
{
    IProfile Profile = null!;
    FabAchievements FabAchievements = null!;

    public Signal<NimboTask> OnCompleteAchievement { get; } = new();
    public Signal<NimboTask> OnCompleteAchievementTier { get; } = new();
    public Signal<GrantRewardResult> OnProfileRewarded { get; } = new();

    protected override void Init()
    {
        Profile = Get<NimboProfileModule>();
        FabAchievements = FabExecuter.Get<FabAchievements>();
    }

    public void GetAchievementsTable(Action<NimboGetAchievementsTableResult>? result) => GetTable(TasksState.ALL, result);

    public void GetActiveAchievementsTable(Action<NimboGetAchievementsTableResult>? result) => GetTable(TasksState.ACTIVE, result);

    public void GetCompletedAchievementsTable(Action<NimboGetAchievementsTableResult>? result) => GetTable(TasksState.COMPLETED, result);

    void GetTable(TasksState state, Action<NimboGetAchievementsTableResult>? result) =>
        FabAchievements
            .GetProfileAchievements(Profile.ProfileID, state)
            .Report(result, (answer, r) => r.AchievementsData = new() { Tasks = answer.Tasks ?? [] });

    public void AddAchievementPoint(string achievementID, Action<NimboModifyAchievementPointResult>? result) =>
        AddAchievementPoint(achievementID, 1, result);

    public void AddAchievementPoint(string achievementID, int points, Action<NimboModifyAchievementPointResult>? result) =>
        ModifyPoints(achievementID, points, ModifyMethod.ADD, result);

    public void UpdateAchievementPoint(string achievementID, int points, Action<NimboModifyAchievementPointResult>? result) =>
        ModifyPoints(achievementID, points, ModifyMethod.UPDATE, result);

    void ModifyPoints(string achievementID, int points, ModifyMethod method, Action<NimboModifyAchievementPointResult>? result) =>
        FabAchievements
            .ModifyAchievementPoint(Profile.ProfileID, achievementID, points, method)
            .Report(result, (answer, r) =>
            {
                GrantedRewards.Apply(answer.RewardResult, OnProfileRewarded.Raise);
                if (answer is { CompleteTask: true, Task: { } done })
                    OnCompleteAchievement.Raise(done);
                if (answer is { CompleteTier: true, Task: { } reached })
                    OnCompleteAchievementTier.Raise(reached);
                r.Achievement = answer.Task;
                r.ReceivedReward = answer.RewardResult;
                r.CompleteAchievement = answer.CompleteTask;
                r.CompleteTier = answer.CompleteTier;
            });

    public void PickupAchievementReward(string achievementID, Action<NimboPickupAchievementRewardResult>? result) =>
        FabAchievements
            .PickupReward(Profile.ProfileID, achievementID)
            .Report(result, (answer, r) =>
            {
                GrantedRewards.Apply(answer.RewardResult);
                if (answer.RewardResult is { } reward)
                    OnProfileRewarded.Raise(reward);
                r.Achievement = answer.Task;
                r.ReceivedReward = answer.RewardResult;
            });

    public void ResetAchievement(string achievementID, Action<NimboResetAchievementResult>? result) =>
        FabAchievements.ResetAchievement(Profile.ProfileID, achievementID).Report(result, (answer, r) => r.Achievement = answer.Task);

    public void GetAchievementsBadge(Action<NimboBadgeResult>? result) =>
        FabAchievements.GetAchievementsBadge(Profile.ProfileID).Report(result, (answer, r) => r.Count = answer.Count);
}
