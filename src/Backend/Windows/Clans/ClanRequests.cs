namespace Nimbo.UI;

/// <summary>Lists the players who have asked to join the clan.</summary>
public sealed class ClanRequests : PendingList
{
    [Runtime]
    public List<ClanRequestInfo> RequestList { get; private set; } = [];

    protected override void Load() =>
        NimboClan.GetClanJoinRequestsList(NimboProfileConstraints.Default(), Fill<NimboGetClanJoinRequestListResult>(OnGetRequests));

    public void OnGetRequests(NimboGetClanJoinRequestListResult answer)
    {
        RequestList = answer.RequestList;
        ShowRows(Prefabs.ClanRequestedUser, RequestList.Count);
    }

    public override void OnSpawnItem(SceneObject row, int index) => row.GetComponent<ClanRequestedUser>()!.Display(RequestList[index]);

    internal static ClanRequests Add(Component window) => Add<ClanRequests>(window, "REQUESTS", "No requests to join.");
}
