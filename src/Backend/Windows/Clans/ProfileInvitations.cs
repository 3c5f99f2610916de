namespace Nimbo.UI;

/// <summary>Lists the clans that have invited the player.</summary>
public sealed class ProfileInvitations : PendingList
{
    [Runtime]
    public List<ClanInvitationInfo> Invitations { get; private set; } = [];

    protected override void Load() =>
        NimboClan.GetProfileInvitations(NimboClanConstraints.Default(), Fill<NimboGetProfileInvationsResult>(OnGetInvitations));

    public void OnGetInvitations(NimboGetProfileInvationsResult answer)
    {
        Invitations = answer.Invites;
        ShowRows(Prefabs.ClanInviteResult, Invitations.Count);
    }

    public override void OnSpawnItem(SceneObject row, int index)
    {
        var invitation = row.GetComponent<ClanInvationResult>()!;
        invitation.Display(Invitations[index]);
        invitation.AcceptAction = BackHandler;
    }

    internal static ProfileInvitations Add(Component window) => Add<ProfileInvitations>(window, "INVITATIONS", "No invitations yet.");
}
