namespace Nimbo.UI;

/// <summary>Lists the players who have asked to join the clan.</summary>
public sealed class ClanRequests : PendingList
{
    [Runtime]
    public List<ClanRequestInfo> RequestList { get; private set; } = [];

    protected override void Load() =>
        NimboClan.GetClanJoinRequestsList(NimboProfileConstraints.Default(), IfShown<NimboGetClanJoinRequestListResult>(OnGetRequests));

    public void OnGetRequests(NimboGetClanJoinRequestListResult answer)
    {
        RequestList = answer.RequestList;
        Fill(answer, Prefabs.ClanRequestedUser, RequestList.Count);
    }

    public override void OnSpawnItem(SceneObject row, int index)
    {
        var user = row.GetComponent<ClanRequestedUser>()!;
        user.Display(RequestList[index]);
        user.OnAnswered = ShowHintIfEmpty;
    }

    internal static ClanRequests Add(Component window) => Add<ClanRequests>(window, "REQUESTS", "No requests to join.");
}
