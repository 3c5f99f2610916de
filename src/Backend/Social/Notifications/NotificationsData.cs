namespace Nimbo;

/// <summary>How the backend runs the inbox.</summary>
public sealed class NotificationsData
{
    public const string ALL_CATEGORY = "ALL";
    public const string UNDEFINED_CATEGORY = "undefined";
    public const int MAX_NOTIFICATIONS_LENGTH = 100;

    public Categories? Categories;
    public List<NimboNotification>? NotificationsList;
    public NimboTTL TTL;
    public int? NotificationSecondsTTL;

    public void SetCategories(Categories categories) => Categories = categories;

    /// <summary>For showing: with one for all in front.</summary>
    public List<string> GetCategories() => [ALL_CATEGORY, .. (Categories ??= new()).List];

    /// <summary>For choosing one: with none in front.</summary>
    public List<string> GetCategoriesToSelect() => [UNDEFINED_CATEGORY, .. (Categories ??= new()).List];

    public List<NimboNotification> GetNotifications() => NotificationsList ??= [];

    public Dictionary<string, NimboNotification> GetNotificationsAsDictionary() => GetNotifications().ToDictionary(one => one.ID);

    public void AddNotification(NimboNotification notification) => GetNotifications().Add(notification);

    public void RemoveNotification(NimboNotification notification) => NotificationsList?.Remove(notification);

    /// <summary>Seconds; -1 is for ever.</summary>
    public int GetTTL() => TTL == NimboTTL.CUSTOM_VALUE ? NotificationSecondsTTL ?? -1 : -1;
}
