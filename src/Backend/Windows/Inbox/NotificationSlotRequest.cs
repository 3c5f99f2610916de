namespace Nimbo.UI;

/// <summary>A row of the letter list.</summary>
/// <param name="Active">The letter that is open, if any.</param>
public sealed record NotificationSlotRequest(
    NimboNotification Notification,
    NimboNotification? Active,
    Action<NimboNotification> SelectAction
);
