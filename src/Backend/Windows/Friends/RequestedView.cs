namespace Nimbo.UI;

/// <summary>Friend requests that wait for the player's answer.</summary>
public sealed class RequestedView : FriendsSection
{
    internal const int RefreshMilliseconds = 5000;

    [Runtime]
    int latestOpening;

    public override FriendsTabTitle TabTitle => FriendsTabTitle.REQUESTED;
    protected override SceneObject Row => Prefabs.RequestedFriendUI;

    protected override void Request(Action<NimboGetFriendsResult> done) => Friends.GetRequestedFriends(null, done);

    protected override void OnEnabled()
    {
        Hear(Friends.OnFriendDeclined, _ => Display());
        Hear(Friends.OnFriendAccepted, _ => Display());
        RefreshRegularly();
    }

    /// <summary>Reloads the list every few seconds, since new requests may arrive while it is open.</summary>
    async void RefreshRegularly()
    {
        for (var thisOpening = ++latestOpening; ; )
        {
            await Delay.Milliseconds(RefreshMilliseconds, this);
            if (IsDestroyed || thisOpening != latestOpening || !IsActiveAndEnabled)
                return;
            Request(answer =>
            {
                if (IsActiveAndEnabled && answer.IsSuccess)
                    OnFriendsGet(answer.Friends);
            });
        }
    }
}
