namespace Nimbo.UI;

/// <summary>A letter for a row of the list.</summary>
/// <param name="Active">The one that is open.</param>
public sealed record NotificationSlotRequest(
    NimboNotification Notification,
    NimboNotification? Active,
    Action<NimboNotification> SelectAction
);
