namespace Nimbo.UI;

/// <summary>Counts achievements whose rewards can be claimed.</summary>
public sealed class AchievementsBadge : BackendBadge
{
    [Runtime]
    public IAchievements NimboAchievements { get; private set; } = null!;

    protected override void OnCreated() => NimboAchievements = NimboModule.Get<NimboAchievementsModule>();

    protected override void OnEnabled()
    {
        Hear(NimboAchievements.OnCompleteAchievement, _ => Refresh());
        Hear(NimboAchievements.OnProfileRewarded, _ => Refresh());
        Hear(NimboAchievements.OnCompleteAchievementTier, _ => Refresh());
        base.OnEnabled();
    }

    public override void Request() => NimboAchievements.GetAchievementsBadge(Show);
}
