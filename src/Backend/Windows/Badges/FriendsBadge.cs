namespace Nimbo.UI;

/// <summary>Counts the friend requests that the player hasn't answered.</summary>
public sealed class FriendsBadge : BackendBadge
{
    [Runtime]
    public IFriends Friends { get; private set; } = null!;

    protected override void OnCreated() => Friends = NimboModule.Get<NimboFriendsModule>();

    protected override void OnEnabled()
    {
        Hear(Friends.OnFriendAccepted, _ => Refresh());
        Hear(Friends.OnFriendDeclined, _ => Refresh());
        base.OnEnabled();
    }

    public override void Request() => Friends.GetFriendsBadge(Show);
}
