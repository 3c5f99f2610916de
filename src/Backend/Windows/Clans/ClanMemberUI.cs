using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A clan member's row. The backend decides what the player may do with the member.</summary>
public sealed class ClanMemberUI : Component, IScrollableItem<ClanMemberUIRequest>
{
    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel ClanRole = null!;

    [Authored]
    public TextLabel Level = null!;

    [Authored]
    public SceneObject KickBtn = null!;

    [Authored]
    public SceneObject ChangeRoleBtn = null!;

    [Authored]
    public AvatarDrawer Avatar = null!;

    [Runtime]
    public IProfile Profile { get; private set; } = null!;

    [Runtime]
    public string ProfileID { get; private set; } = "";

    [Runtime]
    public string RoleID { get; private set; } = "";

    [Runtime]
    public List<ClanRoleInfo> Roles { get; private set; } = [];

    [Runtime]
    public ClanMember? ClanMember { get; private set; }

    protected override void OnCreated() => Profile = NimboModule.Get<NimboProfileModule>();

    protected override void OnDisabled() => ProfileID = "";

    public void Display(ClanMemberUIRequest request)
    {
        Roles = request.AvailableRoles;
        ClanMember = request.ClanMember;
        LiveRow.BeginEntry(this, ProfileID, ClanMember.ProfileID);
        ProfileID = ClanMember.ProfileID;
        RoleID = ClanMember.RoleID;
        var player = ClanMember.ProfileEntity;
        var isMine = ProfileID == Profile.ProfileID;
        KickBtn.SetActive(!isMine);
        ChangeRoleBtn.SetActive(!isMine);
        ClanRole.Say(ClanMember.RoleName);
        DisplayName.Text = player?.DisplayName ?? "";
        Level.Say("Level {0}", player?.Level?.Level ?? 0);
        Avatar.LoadProfileAvatar(ProfileID, player?.Avatar ?? new());
        Avatar.SetClickable(ProfileID);
        Avatar.DrawOnlineStatus(player?.OnlineStatus);
    }

    public void KickHandler()
    {
        var requestedID = ProfileID;
        new PopupViewer().ShowYesNoPopup(
            new("Warning", Phrase.About(DisplayName.Text, "Are you sure you want to remove this member?"), () =>
                ProcessKickMember(requestedID)
            )
        );
    }

    public void ProcessKickMember(string profileID) =>
        NimboModule
            .Get<NimboClanModule>()
            .KickClanMember(profileID, answer =>
            {
                LiveRow.EndAction(this, answer.IsSuccess && profileID == ProfileID);
                answer.ShowError();
            });

    public void ChangeRoleHandler()
    {
        if (ClanMember is { } member)
            new PopupViewer().ShowChangeRolePopup(new(RoleID, Roles, role =>
                {
                    if (ClanMetaData.IsAdminRole(role))
                        ConfirmHandOver(member, role);
                    else
                        ProcessChangeRole(member, role);
                }));
    }

    /// <summary>Asks for confirmation before the player hands over the clan, because a clan has only one owner.</summary>
    void ConfirmHandOver(ClanMember member, string role) =>
        new PopupViewer().ShowYesNoPopup(
            new("Warning", new Phrase("{0} will own the clan instead of you. Hand it over?", member.ProfileEntity?.DisplayName ?? ""), () =>
                ProcessChangeRole(member, role)
            )
        );

    public void ProcessChangeRole(ClanMember member, string roleID) =>
        NimboModule
            .Get<NimboClanModule>()
            .ChangeMemberRole(member.ProfileID, roleID, answer =>
            {
                LiveRow.EndAction(this, isGone: false); // Handing over the clan changes the player's own role, too.
                if (answer.ShowError())
                    return;
                member.RoleID = answer.NewRole!.RoleID;
                member.RoleName = answer.NewRole.DisplayName;
                if (IsDestroyed || member.ProfileID != ProfileID)
                    return;
                RoleID = member.RoleID;
                ClanRole.Say(member.RoleName);
            });

    internal static void Build(RectTransform root)
    {
        var look = PlayerRow.Add(root);
        var role = Kit.Text(look.Line, "", Sizes.Caption, "Role", isBold: true, color: Palette.Gold, alignment: TextAlignment.Right)
            .Sized(170f, 36f);
        role.Wraps = false;
        role.MinFontSize = 15f;
        var row = root.SceneObject.AddComponent<ClanMemberUI>(r =>
        {
            r.DisplayName = look.Name;
            r.ClanRole = role;
            r.Level = look.Detail;
            r.Avatar = look.Avatar;
        });
        Kit.Clickable(look.Ground).Calls(look.Avatar, nameof(AvatarDrawer.ClickAvatar));
        row.ChangeRoleBtn = AddAction(Icons.Edit, "Change role", nameof(ChangeRoleHandler));
        row.KickBtn = AddAction(Icons.Cross, "Remove", nameof(KickHandler));

        SceneObject AddAction(Sprite icon, string name, string method) =>
            Kit.IconButton(look.Line, icon, name, size: Sizes.SmallButtonHeight).Calls(row, method).SceneObject;
    }
}
