namespace Nimbo.UI;

/// <summary>The queues in which the player can search for opponents.</summary>
public sealed class MatchmakingWindow : Component
{
    const int Rows = 18;

    [Authored]
    public MatchmakingScroller Scroller = null!;

    [Runtime]
    public IMatchmaking Matchmaking { get; private set; } = null!;

    [Runtime]
    public MatchmakingPrefabs Prefabs { get; private set; } = null!;

    protected override void OnCreated()
    {
        Matchmaking = NimboModule.Get<NimboMatchmakingModule>();
        Prefabs = NimboScriptable.Get<MatchmakingPrefabs>();
    }

    protected override void OnEnabled() => LoadQueues();

    void LoadQueues()
    {
        Scroller.HideAll();
        Matchmaking.GetMatchmakingQueuesList(answer =>
        {
            if (!IsActiveAndEnabled)
                return;
            if (answer.IsSuccess)
                Scroller.Spawn(Prefabs.MatchmakingQueue, answer.Queues);
            else
                PageReloader.Retry(this, answer.Error!, LoadQueues);
        });
    }

    public void Close() => SceneObject.SetActive(false);

    internal static void Build(RectTransform root)
    {
        var page = Kit.SidePage(root, "FIND OPPONENTS");
        Kit.Caption(page.Content, "Players who search at the same time are put in the same race.").At(0f, 1f, 36f);
        var list = Kit.List(page.Content, "Queues", 12f).Filling(20f, 20f, 14f, 48f);
        var window = root.SceneObject.AddComponent<MatchmakingWindow>(w => w.Scroller = list.Rows<MatchmakingScroller>(Rows));
        page.Back.Calls(window, nameof(Close));
    }
}
