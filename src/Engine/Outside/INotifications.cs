namespace ZarnEngine;

/// <summary>Reminds the player of the game while they aren't playing.</summary>
public interface INotifications
{
    void RegisterChannel(NotificationChannel channel);

    /// <summary>Shows the notification once, at its time.</summary>
    void Send(Notification notification, string channelId);
}

/// <summary>A group of notifications that players can silence in their device's settings.</summary>
public sealed record NotificationChannel(string Id, string Name, string Description, NotificationImportance Importance);

public enum NotificationImportance
{
    None = 0,
    Low = 2,
    Default = 3,
    High = 4,
}

/// <param name="FireTime">In the device's local time.</param>
public sealed record Notification(string Title, string Text, DateTime FireTime);
