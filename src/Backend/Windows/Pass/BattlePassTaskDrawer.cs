namespace Nimbo.UI;

/// <summary>The season's tasks. They are loaded whenever the tab is shown.</summary>
public sealed class BattlePassTaskDrawer : Component
{
    const int Rows = 10;

    [Authored]
    public BattlePassTasksScroller Scroller = null!;

    [Authored]
    public TextLabel NotificationLabel = null!;

    [Authored]
    public TextLabel ResetDateLabel = null!;

    [Runtime]
    public BattlePassPrefabs PassPrefabs { get; private set; } = null!;

    [Runtime]
    public string BattlePassID { get; set; } = "";

    [Runtime]
    public IBattlePass BattlePass { get; private set; } = null!;

    [Runtime]
    public DateTime? ResetDate { get; private set; }

    protected override void OnCreated()
    {
        PassPrefabs = NimboScriptable.Get<BattlePassPrefabs>();
        BattlePass = NimboModule.Get<NimboBattlePassModule>();
    }

    protected override void OnEnabled()
    {
        Hear(ServiceClient.Current.ClickFailed, LoadTasks);
        LoadTasks();
    }

    void LoadTasks()
    {
        if (BattlePassID.Length == 0)
            return;
        NotificationLabel.Text = "";
        ResetDateLabel.GetComponent<CountdownLabel>()!.Run(null);
        Scroller.HideAll();
        var pass = BattlePassID;
        BattlePass.GetBattlePassTasksForProfile(pass, answer =>
        {
            if (IsActiveAndEnabled && pass == BattlePassID)
                OnGetTasks(answer);
        });
    }

    public void Draw(BattlePassInstance instance) => BattlePassID = instance.ID;

    void OnGetTasks(NimboGetTasksForProfileResult answer)
    {
        if (!answer.IsSuccess)
        {
            if (answer.Error!.NimboCode == ErrorCode.TASKS_NOT_AVAILABLE)
                NotificationLabel.Say("Tasks is not enabled for you. Purchase ticket to unlock tasks");
            else
                PageReloader.Retry(this, answer.Error, LoadTasks);
            return;
        }
        ResetDate = answer.ResetDate;
        ResetDateLabel.GetComponent<CountdownLabel>()!.CountDownTo(ResetDate, TasksTXTHandler.GetNextResetDateNotification, LoadTasks);
        foreach (var row in Scroller.Spawn(PassPrefabs.TaskSlot, answer.Tasks))
            row.GetComponent<BattlePassTaskUI>()!.SetBattlePassID(BattlePassID);
    }

    internal static BattlePassTaskDrawer Add(Component parent)
    {
        var area = Kit.Area(parent, "Season tasks").Filling(28f, 20f, 20f, 0f);
        var reset = Kit.Caption(area, "", "Countdown").Sized(500f, 44f).At(0f, 1f, 8f);
        reset.HasEvenDigits = true;
        reset.SceneObject.AddComponent<CountdownLabel>();
        var notice = Kit.Text(area, "", Sizes.Body, "Notice", color: Palette.Muted, alignment: TextAlignment.Middle)
            .Sized(1100f, 90f)
            .At(0.5f, 0.5f);
        var list = Kit.List(area, "Tasks", 14f).Filling(0f, 0f, 0f, 52f);
        return area.SceneObject.AddComponent<BattlePassTaskDrawer>(d =>
            (d.Scroller, d.NotificationLabel, d.ResetDateLabel) = (list.Rows<BattlePassTasksScroller>(Rows), notice, reset)
        );
    }
}
