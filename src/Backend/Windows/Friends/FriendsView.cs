namespace Nimbo.UI;

/// <summary>All friends.</summary>
public class FriendsView : FriendsSection
{
    public override FriendsTabTitle TabTitle => FriendsTabTitle.FRIENDS;
    protected override SceneObject Row => Prefabs.FriendUI;

    protected override void Ask(Action<NimboGetFriendsResult> done) => Friends.GetFriends(null, done);

    /// <summary>Who is removed on his card is gone from the list behind it.</summary>
    protected override void OnEnabled()
    {
        Hear(Friends.OnFriendDeclined, _ => Display());
        Hear(Friends.OnFriendRemoved, _ => Display());
    }
}
