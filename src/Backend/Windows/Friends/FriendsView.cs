namespace Nimbo.UI;

/// <summary>All friends.</summary>
public class FriendsView : FriendsSection
{
    public override FriendsTabTitle TabTitle => FriendsTabTitle.FRIENDS;
    protected override SceneObject Row => Prefabs.FriendUI;

    protected override void Request(Action<NimboGetFriendsResult> done) => Friends.GetFriends(null, done);

    /// <summary>Reloads the list when a friendship ends, for example on the card in front of the list.</summary>
    protected override void OnEnabled()
    {
        Hear(Friends.OnFriendDeclined, _ => Display());
        Hear(Friends.OnFriendRemoved, _ => Display());
    }
}
