namespace Nimbo;

/// <inheritdoc cref="INotificationCenter"/>
public sealed class NimboNotificationModule : NimboModule, INotificationCenter
{
    IProfile Profile = null!;
    FabNotification FabNotification = null!;

    public Signal<GrantRewardResult> OnRewardCollected { get; } = new();
    public Signal<NimboNotification> OnReadNotification { get; } = new();
    public Signal<NimboNotification> OnRemoveNotification { get; } = new();

    protected override void Init()
    {
        Profile = Get<NimboProfileModule>();
        FabNotification = FabExecuter.Get<FabNotification>();
    }

    public void GetNotificationList(NimboGetNotificationsRequest request, Action<NimboGetNotificationsResult>? result) =>
        FabNotification
            .GetNotifications(Profile.ProfileID, NotificationsData.MAX_NOTIFICATIONS_LENGTH, request.SpecificCategory, request.Request)
            .Report(result, (answer, r) => r.Notifications = answer.Notifications);

    public void GetNotificationBadge(Action<NimboBadgeResult>? result) =>
        FabNotification.GetNotificationBadge(Profile.ProfileID).Report(result, (answer, r) => r.Count = answer.Count);

    public void MarkNotificationAsRead(string notificationInstanceID, Action<NimboModifyNotificationResult>? result) =>
        FabNotification
            .ReadNotification(Profile.ProfileID, notificationInstanceID)
            .Report(result, (answer, r) => Notify(answer, r, OnReadNotification));

    public void RemoveNotification(string notificationInstanceID, Action<NimboModifyNotificationResult>? result) =>
        FabNotification
            .RemoveNotification(Profile.ProfileID, notificationInstanceID)
            .Report(result, (answer, r) => Notify(answer, r, OnRemoveNotification));

    static void Notify(FunctionModifyNotificationResult answer, NimboModifyNotificationResult r, Signal<NimboNotification> signal)
    {
        r.Notification = answer.Notification;
        if (answer.Notification is { } notification)
            signal.Raise(notification);
    }

    public void ClaimNotificationReward(string notificationInstanceID, Action<NimboClaimNotificationRewardResult>? result) =>
        FabNotification
            .ClaimNotificationReward(Profile.ProfileID, notificationInstanceID)
            .Report(
                result,
                (answer, r) =>
                {
                    if (answer.RewardResult is { OriginReward: not null } reward)
                        GrantedRewards.Apply(reward);
                    r.RewardResult = answer.RewardResult;
                    r.Notification = answer.Notification;
                },
                r => OnRewardCollected.Raise(r.RewardResult ?? new())
            );

    public void SendNotificationToProfile(NimboSendNotificationRequest request, Action<NimboSendNotificationResult>? result) =>
        FabNotification
            .SendNotificationToProfile(Profile.ProfileID, request.ToProfileID, request.NotificationTemplate)
            .Report(result, (answer, r) => r.Notification = answer.Notification);
}
