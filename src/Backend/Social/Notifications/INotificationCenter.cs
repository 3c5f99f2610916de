namespace Nimbo;

/// <summary>The player's inbox. Calls identify a message by its <see cref="NimboNotification.InstanceID"/>.</summary>
public interface INotificationCenter
{
    /// <summary>Raised after the player has claimed a reward, once the caller's callback has run.</summary>
    Signal<GrantRewardResult> OnRewardCollected { get; }

    Signal<NimboNotification> OnReadNotification { get; }
    Signal<NimboNotification> OnRemoveNotification { get; }

    void GetNotificationList(NimboGetNotificationsRequest request, Action<NimboGetNotificationsResult>? result);
    void MarkNotificationAsRead(string notificationInstanceID, Action<NimboModifyNotificationResult>? result);
    void ClaimNotificationReward(string notificationInstanceID, Action<NimboClaimNotificationRewardResult>? result);
    void RemoveNotification(string notificationInstanceID, Action<NimboModifyNotificationResult>? result);
    void GetNotificationBadge(Action<NimboBadgeResult>? result);
    void SendNotificationToProfile(NimboSendNotificationRequest request, Action<NimboSendNotificationResult>? result);
}
