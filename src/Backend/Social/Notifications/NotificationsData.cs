namespace Nimbo;

/// <summary>Inbox settings and global messages, as the backend stores them.</summary>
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

    /// <summary>Returns the categories to filter by, beginning with the one for all messages.</summary>
    public List<string> GetCategories() => [ALL_CATEGORY, .. (Categories ??= new()).List];

    /// <summary>Returns the categories that a message can have, beginning with "undefined".</summary>
    public List<string> GetCategoriesToSelect() => [UNDEFINED_CATEGORY, .. (Categories ??= new()).List];

    public List<NimboNotification> GetNotifications() => NotificationsList ??= [];

    public Dictionary<string, NimboNotification> GetNotificationsAsDictionary() => GetNotifications().ToDictionary(one => one.ID);

    public void AddNotification(NimboNotification notification) => GetNotifications().Add(notification);

    public void RemoveNotification(NimboNotification notification) => NotificationsList?.Remove(notification);

    /// <summary>In seconds, or -1 for no limit.</summary>
    public int GetTTL() => TTL == NimboTTL.CUSTOM_VALUE ? NotificationSecondsTTL ?? -1 : -1;
}
