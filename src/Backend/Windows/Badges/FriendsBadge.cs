namespace Nimbo.UI;

/// <summary>Counts the friend requests that the player hasn't answered.</summary>
public sealed class FriendsBadge : AskingBadge
{
    [Runtime]
    public IFriends Friends { get; private set; } = null!;

    protected override void OnCreated() => Friends = NimboModule.Get<NimboFriendsModule>();

    protected override void OnEnabled()
    {
        Hear(Friends.OnFriendAccepted, _ => AskAgain());
        Hear(Friends.OnFriendDeclined, _ => AskAgain());
        base.OnEnabled();
    }

    public override void Ask() => Friends.GetFriendsBadge(Show);
}
