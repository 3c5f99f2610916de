namespace Nimbo.UI;

/// <summary>The list of achievements: all of them, those still to do, or those done.</summary>
public sealed class AchievementsWindow : Component
{
    const int Rows = 10;

    [Authored]
    public AchievementScroller Scroller = null!;

    [Authored]
    public AchievementsTabListener TabListener = null!;

    [Authored]
    public TextLabel Empty = null!;

    [Runtime]
    public IAchievements Achievements { get; private set; } = null!;

    [Runtime]
    public AchievementsPrefabs Prefabs { get; private set; } = null!;

    /// <summary>Number of the latest request. Responses to earlier requests are ignored.</summary>
    [Runtime]
    int latestRequest;

    protected override void OnCreated()
    {
        Achievements = NimboModule.Get<NimboAchievementsModule>();
        Prefabs = NimboScriptable.Get<AchievementsPrefabs>();
        TabListener.OnTabSelected += OnTabSelected;
    }

    protected override void OnDestroyed() => TabListener.OnTabSelected -= OnTabSelected;

    protected override void OnEnabled()
    {
        Hear(ServiceClient.Current.ClickFailed, () => GetAchievements(TabListener.ActiveTab));
        GetAchievements(TabListener.ActiveTab);
    }

    public void Close() => SceneObject.SetActive(false);

    public void OnTabSelected(TasksState tab) => GetAchievements(tab);

    public void GetAchievements(TasksState tab)
    {
        Scroller.HideAll();
        Empty.Hidden();
        var thisRequest = ++latestRequest;
        if (tab == TasksState.ALL)
            Achievements.GetAchievementsTable(Show);
        else if (tab == TasksState.ACTIVE)
            Achievements.GetActiveAchievementsTable(Show);
        else if (tab == TasksState.COMPLETED)
            Achievements.GetCompletedAchievementsTable(Show);

        void Show(NimboGetAchievementsTableResult answer)
        {
            if (thisRequest == latestRequest && IsActiveAndEnabled)
                OnGetAchievements(answer);
        }
    }

    public void OnGetAchievements(NimboGetAchievementsTableResult answer)
    {
        if (answer.IsSuccess)
        {
            var tasks = answer.AchievementsData?.Tasks ?? [];
            Scroller.Spawn(Prefabs.AchievementsSlot, tasks);
            Empty.SceneObject.SetActive(tasks.Count == 0);
            return;
        }
        PageReloader.Retry(this, answer.Error!, () => GetAchievements(TabListener.ActiveTab));
    }

    internal static void Build(RectTransform root)
    {
        var page = Kit.Page(root, "ACHIEVEMENTS", 1400f);
        var tabs = Kit.Tabs(page.Window, "All", "To do", "Done");
        tabs[0].Transform.Parent!.GetComponent<RectTransform>()!.Pin(new(1f, 1f), new(-Sizes.Margin, -12f), new(560f, 68f));
        tabs[0].Transform.Parent!.GetComponent<HorizontalLayout>()!.Alignment = TextAlignment.Right;
        for (var i = 0; i < tabs.Length; i++)
        {
            var state = (TasksState)i;
            tabs[i].SceneObject.AddComponent<AchievementsTab>(t => t.TabType = state);
        }
        var list = Kit.List(page.Content, "Achievements", 14f).Filling(28f, 20f, 20f, 0f);
        var empty = Kit.Text(page.Content, "Nothing here yet.", Sizes.Body, "Empty", color: Palette.Muted, alignment: TextAlignment.Middle)
            .Sized(760f, 60f)
            .At(0.5f, 0.6f)
            .Hidden();
        var window = root.SceneObject.AddComponent<AchievementsWindow>(w =>
        {
            w.Empty = empty;
            w.Scroller = list.Rows<AchievementScroller>(Rows);
            w.TabListener = page.Window.SceneObject.AddComponent<AchievementsTabListener>(l =>
                l.AllTabs = [.. tabs.Select(static tab => tab.SceneObject)]
            );
        });
        page.Back.Calls(window, nameof(Close));
    }
}
