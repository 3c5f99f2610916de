using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A friend's row. Pressing it opens the friend's card.</summary>
public class FriendUI : Component, IScrollableItem<ProfileEntity>
{
    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel Notification = null!;

    [Authored]
    public AvatarDrawer Avatar = null!;

    [Runtime]
    public ProfileEntity? CurrentFriend { get; private set; }

    [Runtime]
    public ProfileConfigData Config { get; private set; } = null!;

    [Runtime]
    public IFriends Friends { get; private set; } = null!;

    protected override void OnCreated()
    {
        Config = NimboScriptable.Get<ProfileConfigData>();
        Friends = NimboModule.Get<NimboFriendsModule>();
    }

    protected override void OnDisabled() => CurrentFriend = null;

    public virtual void Display(ProfileEntity profile)
    {
        LiveRow.BeginEntry(this, CurrentFriend?.ProfileID ?? "", profile.ProfileID);
        CurrentFriend = profile;
        DisplayName.Text = profile.DisplayName;
        if (SceneObject.ActiveInHierarchy)
        {
            Avatar.LoadProfileAvatar(profile.ProfileID, profile.Avatar);
            Avatar.DrawOnlineStatus(profile.OnlineStatus);
            Avatar.SetClickable(profile.ProfileID);
        }
        Notification.Say(Config.EnableOnlineStatus ? ProfileTXTHandler.GetOnlineText(profile.OnlineStatus) : "");
        Notification.SceneObject.SetActive(Notification.Text != ""); // Without it, the name is centered.
    }

    public void ShowInfo() => new PopupViewer().ShowUserInfo(CurrentFriend!.ProfileID, this);

    internal static void Build(RectTransform root) => Add<FriendUI>(root, PlayerRow.Add(root));

    private protected static T Add<T>(RectTransform root, PlayerRow look)
        where T : FriendUI, new()
    {
        var row = root.SceneObject.AddComponent<T>(r => (r.DisplayName, r.Notification, r.Avatar) = (look.Name, look.Detail, look.Avatar));
        look.Opens(row, nameof(ShowInfo));
        return row;
    }
}
