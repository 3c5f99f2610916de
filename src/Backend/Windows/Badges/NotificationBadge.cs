namespace Nimbo.UI;

/// <summary>Counts unread private messages, and letters in the inbox that are unread or have an unclaimed reward.</summary>
public sealed class NotificationBadge : BackendBadge
{
    [Runtime]
    public INotificationCenter Notifications { get; private set; } = null!;

    [Runtime]
    public INimboChat Chat { get; private set; } = null!;

    [Runtime]
    public int NotificationsCount { get; private set; }

    [Runtime]
    public int DialogsCount { get; private set; }

    protected override void OnCreated()
    {
        Notifications = NimboModule.Get<NimboNotificationModule>();
        Chat = NimboModule.Get<NimboChatModule>();
    }

    protected override void OnEnabled()
    {
        Hear(Notifications.OnRewardCollected, _ => GetNotificationsBadge());
        Hear(Notifications.OnReadNotification, _ => GetNotificationsBadge());
        Hear(Chat.OnUnreadMessageClear, _ => GetDialogsBadge());
        UpdateCount(0);
        base.OnEnabled();
    }

    public override void Request()
    {
        GetNotificationsBadge();
        GetDialogsBadge();
    }

    public void GetNotificationsBadge() =>
        Notifications.GetNotificationBadge(answer => ShowSum(answer, () => NotificationsCount = answer.Count));

    public void GetDialogsBadge() => Chat.GetProfileDialogBadge(answer => ShowSum(answer, () => DialogsCount = answer.Count));

    void ShowSum(NimboBadgeResult answer, Action store)
    {
        if (!answer.IsSuccess || IsDestroyed)
            return;
        store();
        UpdateCount(NotificationsCount + DialogsCount);
    }
}
