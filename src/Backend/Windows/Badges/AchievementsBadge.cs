namespace Nimbo.UI;

/// <summary>Counts achievements whose rewards can be claimed.</summary>
public sealed class AchievementsBadge : AskingBadge
{
    [Runtime]
    public IAchievements NimboAchievements { get; private set; } = null!;

    protected override void OnCreated() => NimboAchievements = NimboModule.Get<NimboAchievementsModule>();

    protected override void OnEnabled()
    {
        Hear(NimboAchievements.OnCompleteAchievement, _ => AskAgain());
        Hear(NimboAchievements.OnProfileRewarded, _ => AskAgain());
        Hear(NimboAchievements.OnCompleteAchievementTier, _ => AskAgain());
        base.OnEnabled();
    }

    public override void Ask() => NimboAchievements.GetAchievementsBadge(Show);
}
