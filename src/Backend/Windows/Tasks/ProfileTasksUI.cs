namespace Nimbo.UI;

/// <summary>A daily or weekly task.</summary>
public sealed class ProfileTasksUI : TaskRow<NimboProfileTask>
{
    [Runtime]
    public IProfileTasks ProfileTask { get; private set; } = null!;

    public override Phrase LockText => Task is { } task ? TasksTXTHandler.GetLockText(task.LockLevel, task.LevelFilter) : Phrase.Empty;
    public override Phrase NotCompleteText => "Task not yet completed";
    public override Phrase CompleteText => "Task completed!";

    protected override void OnInit()
    {
        base.OnInit();
        ProfileTask = NimboModule.Get<NimboProfileTasksModule>();
    }

    public override void OnAddPoint() => ProfileTask.AddTaskPoints(Task!, 1, answer => Redraw(answer, answer.Task));

    public override void GetRewards()
    {
        if (Task is not { } task)
            return;
        ProfileTask.PickupTaskReward(task.PoolID, task.ID, answer =>
        {
            Redraw(answer, answer.Task);
            RewardReveal.Open(this, answer.ReceivedReward);
        });
    }
}
