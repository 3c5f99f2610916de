namespace Nimbo.UI;

/// <summary>The clan's current tasks, and the time until they change.</summary>
public sealed class ClanTasksScreen : BaseClanScreen
{
    const int Rows = 12;
    const float CountdownHeight = 44f;

    [Authored]
    public ClanTasksScroller Scroller = null!;

    [Authored]
    public TextLabel ResetDateTitle = null!;

    [Runtime]
    public IClanTasks TaskModule { get; private set; } = null!;

    [Runtime]
    public ClanPrefabs Prefabs { get; private set; } = null!;

    [Runtime]
    public DateTime? ResetDate { get; private set; }

    protected override void OnCreated() => (TaskModule, Prefabs) = (NimboModule.Get<NimboClanModule>(), NimboScriptable.Get<ClanPrefabs>());

    public override void Show()
    {
        base.Show();
        ResetDateTitle.GetComponent<CountdownLabel>()!.Run(null);
        TaskModule.GetTasksForClan(IfShown<NimboGetTasksForClanResult>(OnGetTasks));
    }

    public void OnGetTasks(NimboGetTasksForClanResult answer)
    {
        if (!answer.IsSuccess)
        {
            PageReloader.Retry(this, answer.Error!, Show);
            return;
        }
        ResetDate = answer.ResetDate;
        DisplayResetDate();
        Scroller.Spawn(Prefabs.ClanTask, answer.Tasks);
    }

    public void DisplayResetDate() =>
        ResetDateTitle.GetComponent<CountdownLabel>()!.CountDownTo(ResetDate, TasksTXTHandler.GetNextResetUTCDateNotification, Show);

    /// <summary>Restarts all tasks. Only the clan's owner may do this.</summary>
    public void ResetTasksHandler() => TaskModule.ResetTasksForClan(IfShown<NimboGetTasksForClanResult>(OnGetTasks));

    internal static ClanTasksScreen Add(Component window) => Add<ClanTasksScreen>(window, "CLAN TASKS", static (area, screen) =>
        {
            screen.ResetDateTitle = Kit.Caption(area, "", "Countdown").Sized(500f, CountdownHeight).At(0f, 1f, 8f);
            screen.ResetDateTitle.HasEvenDigits = true;
            screen.ResetDateTitle.SceneObject.AddComponent<CountdownLabel>();
            screen.Scroller = Kit.List(area, "List", 14f).Filling(-8f, 0f, -8f, CountdownHeight).Rows<ClanTasksScroller>(Rows);
        });
}
