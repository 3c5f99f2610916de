namespace Nimbo.UI;

/// <summary>Who would like to be a friend.</summary>
public sealed class RequestedView : FriendsSection
{
    public override FriendsTabTitle TabTitle => FriendsTabTitle.REQUESTED;
    protected override SceneObject Row => Prefabs.RequestedFriendUI;
    protected override void Ask(Action<NimboGetFriendsResult> done) => Friends.GetRequestedFriends(null, done);

    protected override void OnEnabled()
    {
        Hear(Friends.OnFriendDeclined, _ => Display());
        Hear(Friends.OnFriendAccepted, _ => Display());
    }
}
