using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>Clans that invite the player.</summary>
public sealed class ProfileInvitations : BaseClanScreen
{
    [Authored] public BaseScroller Scroller = null!;
    [Authored] public TextLabel Empty = null!;

    [Runtime] public IClan NimboClan { get; private set; } = null!;
    [Runtime] public List<ClanInvitationInfo> Invitations { get; private set; } = [];
    [Runtime] public ClanPrefabs Prefabs { get; private set; } = null!;

    protected override void OnCreated()
    {
        (Prefabs, NimboClan) = (NimboScriptable.Get<ClanPrefabs>(), NimboModule.Get<NimboClanModule>());
        Scroller.OnSpawn += OnClanSpawn;
    }

    protected override void OnDestroyed() => Scroller.OnSpawn -= OnClanSpawn;

    protected override void OnEnabled()
    {
        Scroller.Clear();
        Empty.Hidden();
        NimboClan.GetProfileInvitations(NimboClanConstraints.Default(), IfShown<NimboGetProfileInvationsResult>(OnGetInvitations));
    }

    public void OnGetInvitations(NimboGetProfileInvationsResult answer)
    {
        if (!answer.IsSuccess)
        {
            new PopupViewer().ShowFabError(answer.Error!);
            return;
        }
        Invitations = answer.Invites;
        Scroller.SpawnItems(Prefabs.ClanInviteResult, Invitations.Count);
        Empty.SceneObject.SetActive(Invitations.Count == 0);
    }

    public void OnClanSpawn(SceneObject row, int index)
    {
        var invitation = row.GetComponent<ClanInvationResult>()!;
        invitation.Display(Invitations[index]);
        invitation.AcceptAction = BackHandler;
    }

    internal static ProfileInvitations Add(Component window) => Add<ProfileInvitations>(window, "INVITATIONS", static (area, screen) =>
    {
        screen.Scroller = AddList(area);
        screen.Empty = AddEmpty(area, "No clan has invited you yet.");
    });

    internal static BaseScroller AddList(Component area)
    {
        var list = Kit.List(area, "List", 12f).Filling();
        return list.SceneObject.AddComponent<BaseScroller>(s => s.Root = list.Content!);
    }
}
