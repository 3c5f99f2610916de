namespace Nimbo.UI;

/// <summary>Friend requests that wait for the player's answer.</summary>
public sealed class RequestedView : FriendsSection
{
    internal const int AskedEachMilliseconds = 5000;

    [Runtime]
    int opening;

    public override FriendsTabTitle TabTitle => FriendsTabTitle.REQUESTED;
    protected override SceneObject Row => Prefabs.RequestedFriendUI;

    protected override void Ask(Action<NimboGetFriendsResult> done) => Friends.GetRequestedFriends(null, done);

    protected override void OnEnabled()
    {
        Hear(Friends.OnFriendDeclined, _ => Display());
        Hear(Friends.OnFriendAccepted, _ => Display());
        LookAgain();
    }

    /// <summary>Reloads the list every few seconds, since new requests may arrive while it is open.</summary>
    async void LookAgain()
    {
        for (var own = ++opening; ; )
        {
            await Delay.Milliseconds(AskedEachMilliseconds, this);
            if (IsDestroyed || own != opening || !IsActiveAndEnabled)
                return;
            Ask(answer =>
            {
                if (IsActiveAndEnabled && answer.IsSuccess)
                    OnFriendsGet(answer.Friends);
            });
        }
    }
}
