namespace Nimbo.UI;

/// <summary>A player's request to join the clan, with buttons to accept and to decline it.</summary>
public sealed class ClanRequestedUser : Component
{
    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel Expires = null!;

    [Authored]
    public AvatarDrawer Avatar = null!;

    [Runtime]
    public string ProfileID { get; private set; } = "";

    protected override void OnDisabled() => ProfileID = "";

    public void Display(ClanRequestInfo info)
    {
        var player = info.ProfileEntity ?? new() { ProfileID = info.ProfileID };
        LiveRow.BeginEntry(this, ProfileID, player.ProfileID);
        ProfileID = player.ProfileID;
        (DisplayName.Text, Expires.Text) = (player.DisplayName, DateUtils.ToLocalText(info.Expires));
        Avatar.LoadProfileAvatar(ProfileID, player.Avatar);
        Avatar.SetClickable(ProfileID);
        Avatar.DrawOnlineStatus(player.OnlineStatus);
    }

    public void OnAccept() => NimboModule.Get<NimboClanModule>().AcceptProfileJoinRequest(ProfileID, Answered(ProfileID));

    public void OnDecline() => NimboModule.Get<NimboClanModule>().DeclineProfileJoinRequest(ProfileID, Answered(ProfileID));

    Action<NimboAcceptDeclineClanRequestResult> Answered(string requestedID) =>
        answer =>
        {
            LiveRow.EndAction(this, answer.IsSuccess && requestedID == ProfileID);
            answer.ShowError();
        };

    internal static void Build(RectTransform root)
    {
        var look = PlayerRow.Add(root);
        look.Detail.Hidden();
        var expires = PlayerRow.AddExpiry(look.Detail.Transform.Parent!);
        var row = root.SceneObject.AddComponent<ClanRequestedUser>(r =>
            (r.DisplayName, r.Expires, r.Avatar) = (look.Name, expires, look.Avatar)
        );
        Kit.Clickable(look.Ground).Calls(look.Avatar, nameof(AvatarDrawer.ClickAvatar));
        PlayerRow.AddAnswers(look.Line, row, nameof(OnAccept), nameof(OnDecline));
    }
}
