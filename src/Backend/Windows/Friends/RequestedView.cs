namespace Nimbo.UI;

/// <summary>Friend requests that wait for the player's answer.</summary>
public sealed class RequestedView : FriendsSection
{
    public override FriendsTabTitle TabTitle => FriendsTabTitle.REQUESTED;
    protected override SceneObject Row => Prefabs.RequestedFriendUI;

    protected override void Request(Action<NimboGetFriendsResult> done) => Friends.GetRequestedFriends(null, done);

    protected override void OnEnabled()
    {
        Hear(Friends.OnFriendDeclined, _ => Display());
        Hear(Friends.OnFriendAccepted, _ => Display());
        base.OnEnabled();
    }
}
