namespace Nimbo.UI;

/// <summary>The friends who are online.</summary>
public sealed class OnlineFriendsView : FriendsView
{
    public override FriendsTabTitle TabTitle => FriendsTabTitle.ONLINE;

    protected override void OnFriendsGet(List<ProfileEntity> friends) => base.OnFriendsGet(friends.FindAll(static one => one.IsOnline()));
}
