namespace Nimbo.UI;

/// <summary>The list of all friends.</summary>
public class FriendsView : FriendsSection
{
    public override FriendsTabTitle TabTitle => FriendsTabTitle.FRIENDS;
    protected override SceneObject Row => Prefabs.FriendUI;

    protected override void Request(Action<NimboGetFriendsResult> done) => Friends.GetFriends(null, done);

    /// <summary>
    /// Reloads the list after the player has removed a friend or declined a request, for example on a player's card in front of the list.
    /// </summary>
    protected override void OnEnabled()
    {
        Hear(Friends.OnFriendDeclined, _ => Display());
        Hear(Friends.OnFriendRemoved, _ => Display());
        base.OnEnabled();
    }
}
