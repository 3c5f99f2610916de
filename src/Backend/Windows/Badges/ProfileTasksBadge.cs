namespace Nimbo.UI;

/// <summary>Counts a pool's completed tasks whose rewards can be claimed.</summary>
public sealed class ProfileTasksBadge : AskingBadge
{
    public string TasksPoolID = "";

    [Runtime]
    public IProfileTasks NimboProfileTasks { get; private set; } = null!;

    protected override void OnCreated() => NimboProfileTasks = NimboModule.Get<NimboProfileTasksModule>();

    protected override void OnEnabled()
    {
        Hear(NimboProfileTasks.OnCompleteTask, _ => AskAgain());
        Hear(NimboProfileTasks.OnRewardGranted, _ => AskAgain());
        Hear(NimboProfileTasks.OnTasksReseted, _ => AskAgain());
        Hear(NimboProfileTasks.OnCompleteTaskTier, _ => AskAgain());
        base.OnEnabled();
    }

    public override void Ask() => NimboProfileTasks.GetTasksBadge(TasksPoolID, Show);
}
