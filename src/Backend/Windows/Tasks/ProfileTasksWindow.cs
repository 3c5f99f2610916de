namespace Nimbo.UI;

/// <summary>The daily or weekly tasks, and the time until new ones.</summary>
public sealed partial class ProfileTasksWindow : Component
{
    public const string WeeklyPool = "weeklytasks";

    public string TasksPoolID = "dailytasks";

    [Authored]
    public TasksScroller Scroller = null!;
    public TasksScroller? ScrollerWeekly;

    [Authored]
    public TextLabel ResetDateTitle = null!;

    /// <summary>Shown instead of the list if it can't be loaded.</summary>
    [Authored]
    public SceneObject Failed = null!;

    [Runtime]
    public IProfileTasks DailyTasks { get; private set; } = null!;

    [Runtime]
    public ProfileTasksPrefabs Prefab { get; private set; } = null!;

    [Runtime]
    public DateTime? ResetDate { get; private set; }

    protected override void OnCreated()
    {
        DailyTasks = NimboModule.Get<NimboProfileTasksModule>();
        Prefab = NimboScriptable.Get<ProfileTasksPrefabs>();
    }

    protected override void OnEnabled()
    {
        Hear(ServiceClient.Current.ClickFailed, LoadAndShowDailyTasks);
        LoadAndShowDailyTasks();
    }

    protected override void OnDisabled() => ResetDateTitle.GetComponent<CountdownLabel>()?.Run(null);

    public string GetPoolID() => TasksPoolID;

    public void SetTasksPoolID(string poolID)
    {
        TasksPoolID = poolID;
        LoadAndShowDailyTasks();
    }

    public void LoadAndShowDailyTasks()
    {
        Scroller.HideAll();
        if (ScrollerWeekly)
            ScrollerWeekly.HideAll();
        Failed.SetActive(false);
        var pool = TasksPoolID;
        DailyTasks.GetTasksForProfile(pool, answer =>
        {
            // The player may have switched to the other tab or left the window.
            if (!IsActiveAndEnabled || pool != TasksPoolID)
                return;
            Failed.SetActive(!answer.IsSuccess);
            if (!answer.IsSuccess)
            {
                PageReloader.Retry(this, answer.Error!, LoadAndShowDailyTasks);
                return;
            }
            SetResetDate(answer.ResetDate);
            if (pool == WeeklyPool)
                DisplayTasksWeekly(answer.Tasks);
            else
                DisplayTasks(answer.Tasks);
        });
    }

    /// <summary>Requests new tasks for the pool before they are due.</summary>
    public void ResetTasks()
    {
        Scroller.HideAll();
        DailyTasks.ResetAndGetNewTasks(TasksPoolID, answer =>
        {
            if (!IsActiveAndEnabled || !answer.IsSuccess)
                return;
            SetResetDate(answer.ResetDate);
            DisplayTasks(answer.Tasks);
        });
    }

    public void DisplayTasks(List<NimboProfileTask> tasks)
    {
        if (ScrollerWeekly)
            ScrollerWeekly.SceneObject.SetActive(false);
        Scroller.SceneObject.SetActive(true);
        Scroller.Spawn(Prefab.TaskSlot, tasks);
    }

    public void DisplayTasksWeekly(List<NimboProfileTask> tasks)
    {
        if (!ScrollerWeekly)
            return;
        ScrollerWeekly.SceneObject.SetActive(true);
        Scroller.SceneObject.SetActive(false);
        ScrollerWeekly.Spawn(Prefab.TaskSlot, tasks);
    }

    public void DisplayResetDate() =>
        ResetDateTitle
            .GetComponent<CountdownLabel>()!
            .CountDownTo(ResetDate, TasksTXTHandler.GetNextResetDateNotification, LoadAndShowDailyTasks);

    void SetResetDate(DateTime? date)
    {
        ResetDate = date;
        DisplayResetDate();
    }
}
