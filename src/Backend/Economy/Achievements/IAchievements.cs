namespace Nimbo;

/// <summary>Goals without a time limit. The backend keeps track of the progress.</summary>
public interface IAchievements
{
    Signal<NimboTask> OnCompleteAchievement { get; }
    Signal<NimboTask> OnCompleteAchievementTier { get; }
    Signal<GrantRewardResult> OnProfileRewarded { get; }

    void GetAchievementsTable(Action<NimboGetAchievementsTableResult>? result);
    void GetActiveAchievementsTable(Action<NimboGetAchievementsTableResult>? result);
    void GetCompletedAchievementsTable(Action<NimboGetAchievementsTableResult>? result);
    void AddAchievementPoint(string achievementID, Action<NimboModifyAchievementPointResult>? result);
    void AddAchievementPoint(string achievementID, int points, Action<NimboModifyAchievementPointResult>? result);
    void UpdateAchievementPoint(string achievementID, int points, Action<NimboModifyAchievementPointResult>? result);
    void PickupAchievementReward(string achievementID, Action<NimboPickupAchievementRewardResult>? result);
    void ResetAchievement(string achievementID, Action<NimboResetAchievementResult>? result);
    void GetAchievementsBadge(Action<NimboBadgeResult>? result);
}
