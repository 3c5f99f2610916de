using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>Players who would like to join the clan.</summary>
public sealed class ClanRequests : BaseClanScreen
{
    [Authored] public BaseScroller Scroller = null!;
    [Authored] public TextLabel Empty = null!;

    [Runtime] public IClan NimboClan { get; private set; } = null!;
    [Runtime] public List<ClanRequestInfo> RequestList { get; private set; } = [];
    [Runtime] public ClanPrefabs Prefabs { get; private set; } = null!;

    protected override void OnCreated()
    {
        (Prefabs, NimboClan) = (NimboScriptable.Get<ClanPrefabs>(), NimboModule.Get<NimboClanModule>());
        Scroller.OnSpawn += OnSpawnItem;
    }

    protected override void OnDestroyed() => Scroller.OnSpawn -= OnSpawnItem;

    protected override void OnEnabled()
    {
        Scroller.Clear();
        Empty.Hidden();
        NimboClan.GetClanJoinRequestsList(NimboProfileConstraints.Default(), IfShown<NimboGetClanJoinRequestListResult>(OnGetRequests));
    }

    public void OnGetRequests(NimboGetClanJoinRequestListResult answer)
    {
        if (!answer.IsSuccess)
        {
            new PopupViewer().ShowFabError(answer.Error!);
            return;
        }
        RequestList = answer.RequestList;
        Scroller.SpawnItems(Prefabs.ClanRequestedUser, RequestList.Count);
        Empty.SceneObject.SetActive(RequestList.Count == 0);
    }

    public void OnSpawnItem(SceneObject row, int index) => row.GetComponent<ClanRequestedUser>()!.Display(RequestList[index]);

    internal static ClanRequests Add(Component window) => Add<ClanRequests>(window, "REQUESTS", static (area, screen) =>
    {
        screen.Scroller = ProfileInvitations.AddList(area);
        screen.Empty = AddEmpty(area, "Nobody has asked to join.");
    });
}
