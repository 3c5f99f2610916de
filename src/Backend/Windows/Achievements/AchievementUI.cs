namespace Nimbo.UI;

/// <summary>An achievement's row in the list.</summary>
public sealed class AchievementUI : TaskRow<NimboTask>
{
    [Runtime]
    public IAchievements Achievements { get; private set; } = null!;

    public override Phrase LockText =>
        Task is { } task ? AchievementsTXTHandler.GetLockText(task.LockLevel, task.LevelFilter) : Phrase.Empty;
    public override Phrase NotCompleteText => "Achievement not yet completed";
    public override Phrase CompleteText => "Achievement completed!";

    protected override void OnInit()
    {
        base.OnInit();
        Achievements = NimboModule.Get<NimboAchievementsModule>();
    }

    public override void OnAddPoint() => Achievements.AddAchievementPoint(Task!.ID, 1, answer => Redraw(answer, answer.Achievement));

    public override void GetRewards()
    {
        if (Task is not { } task)
            return;
        Achievements.PickupAchievementReward(task.ID, answer =>
        {
            Redraw(answer, answer.Achievement);
            RewardReveal.Open(this, answer.ReceivedReward);
        });
    }

    /// <summary>Resets the achievement. Errors aren't shown.</summary>
    public void ResetAchievement() => Achievements.ResetAchievement(Task!.ID, answer =>
        {
            if (answer.IsSuccess)
                Redraw(answer, answer.Achievement);
        });
}
