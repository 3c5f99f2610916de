namespace Nimbo.UI;

/// <summary>Counts the private messages that the player hasn't read.</summary>
public sealed class UnreadMessageBadge : BackendBadge
{
    [Runtime]
    public INimboChat NimboChat { get; private set; } = null!;

    protected override void OnCreated() => NimboChat = NimboModule.Get<NimboChatModule>();

    protected override void OnEnabled()
    {
        Hear(NimboChat.OnUnreadMessageClear, _ => Refresh());
        base.OnEnabled();
    }

    public override void Request() => NimboChat.GetProfileDialogBadge(Show);
}
