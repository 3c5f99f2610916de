namespace Nimbo.UI;

/// <summary>Another player's card: profile, online status, friendship, and clan.</summary>
public sealed partial class UserInfoForm : Component
{
    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel Notification = null!;

    [Authored]
    public TextLabel Level = null!;

    [Authored]
    public TextLabel Exp = null!;

    [Authored]
    public TextLabel Clan = null!;

    [Authored]
    public SceneObject AddToFriendBtn = null!;

    [Authored]
    public SceneObject RemoveFriendBtn = null!;

    [Authored]
    public SceneObject DeclineFriendBtn = null!;

    [Authored]
    public SceneObject InviteToClanBtn = null!;

    [Authored]
    public SceneObject ViewClanBtn = null!;

    [Authored]
    public SceneObject PlayedByGame = null!;

    [Authored]
    public AvatarDrawer AvatarDrawer = null!;

    [Authored]
    public SharedFriendsLoader FriendsLoader = null!;

    [Runtime]
    public NimboGetProfileResult? CurrentInfo { get; private set; }

    [Runtime]
    public string ProfileID { get; private set; } = "";

    [Runtime]
    public IFriends NimboFriends { get; private set; } = null!;

    [Runtime]
    public IClan NimboClan { get; private set; } = null!;

    [Runtime]
    public IProfile NimboProfile { get; private set; } = null!;

    [Runtime]
    public ProfileConfigData Config { get; private set; } = null!;

    protected override void OnCreated()
    {
        NimboFriends = NimboModule.Get<NimboFriendsModule>();
        NimboClan = NimboModule.Get<NimboClanModule>();
        NimboProfile = NimboModule.Get<NimboProfileModule>();
        Config = NimboScriptable.Get<ProfileConfigData>();
    }

    public void Close() => SceneObject.SetActive(false);

    public void Display(NimboGetProfileResult info)
    {
        CurrentInfo = info;
        ProfileID = info.ProfileID;
        DisplayName.Text = info.DisplayName;
        Level.Say("{0} Level", info.Level?.Level?.ToString() ?? "");
        Exp.Text = info.Level?.Expirience?.Localized() ?? "";
        if (string.IsNullOrEmpty(info.ClanID))
            Clan.Say("Not Exist");
        else
            Clan.Text = info.ClanEntity?.DisplayName ?? "";
        ViewClanBtn.SetActive(!string.IsNullOrEmpty(info.ClanID));
        PlayedByGame.SetActive(info.IsPlayedByGame);
        AvatarDrawer.LoadProfileAvatar(ProfileID, info.Avatar);
        AvatarDrawer.DrawOnlineStatus(info.OnlineStatus);
        Notification.Say(Config.EnableOnlineStatus ? ProfileTXTHandler.GetOnlineText(info.OnlineStatus) : "");
        Notification.Color = info.OnlineStatus is { IsOnline: true } ? Palette.Good : Palette.Muted;
        FriendsLoader.LoadFriends(ProfileID);
        CheckFriendsExist();
        CheckClanInvite();
    }

    public void CheckFriendsExist()
    {
        ShowFriendButtons(new());
        var requestedID = ProfileID;
        NimboFriends.CheckFriendship(requestedID, answer =>
        {
            if (answer.IsSuccess && !IsDestroyed && requestedID == ProfileID)
                ShowFriendButtons(answer, isKnown: true);
        });
    }

    void ShowFriendButtons(NimboCheckFriendshipResult friendship, bool isKnown = false)
    {
        AddToFriendBtn.SetActive(
            isKnown && friendship is { ExistAsAcceptedFriend: false, ExistAsRequestedFriend: false, WaitForProfileAccept: false }
        );
        RemoveFriendBtn.SetActive(friendship.ExistAsAcceptedFriend);
        DeclineFriendBtn.SetActive(friendship.ExistAsRequestedFriend);
    }

    public void CheckClanInvite() => InviteToClanBtn.SetActive(NimboProfile.ExistInClan);

    /// <summary>Sends a request. If the other player has sent one, too, both are friends at once, and the message says so.</summary>
    public void SendFriendsRequest() => NimboFriends.SendFriendsRequest(ProfileID, sent =>
        {
            if (!sent.IsSuccess)
                ShowOutcome("")(sent);
            else
                NimboFriends.CheckFriendship(sent.FriendID, friendship =>
                    ShowOutcome(friendship.ExistAsAcceptedFriend ? "You're friends now." : "Request sent")(sent)
                );
        });

    public void RemoveFriend() => NimboFriends.RemoveFriend(ProfileID, ShowOutcome("You're no longer friends."));

    public void DeclineFriendRequest() => NimboFriends.DeclineFriendRequest(ProfileID, ShowOutcome("Request declined"));

    /// <summary>Returns a callback that shows the outcome. After a refusal, the card reloads, because others have acted first.</summary>
    Action<NimboBaseResult> ShowOutcome(string success) =>
        answer =>
        {
            if (answer.ShowError())
                Reload();
            else
            {
                if (!IsDestroyed)
                    CheckFriendsExist();
                new PopupViewer().ShowSimplePopup(new("Success", success));
            }
        };

    void Reload()
    {
        var requestedID = ProfileID;
        NimboProfile.GetProfileDetail(new() { ProfileID = requestedID, Constraints = NimboProfileConstraints.Default() }, answer =>
        {
            if (answer.IsSuccess && IsActiveAndEnabled && requestedID == ProfileID)
                Display(answer);
        });
    }

    public void SendDirectMessage() =>
        ChatUtils.ShowSimpleChat(NimboModule.Get<NimboChatModule>().GetOrCreatePrivateChatWithProfile(ProfileID));

    public void ShowClanInfo() => new PopupViewer().ShowClanInfo(CurrentInfo!.ClanID ?? "");

    public void InviteToClan() => NimboClan.InviteToClan(ProfileID, ShowOutcome("Invite sent. Waiting for accept"));
}
