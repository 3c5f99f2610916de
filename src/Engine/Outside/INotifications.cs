namespace ZarnEngine;

/// <summary>Reminds the player of the game while he isn't playing.</summary>
public interface INotifications
{
    void RegisterChannel(NotificationChannel channel);

    /// <summary>Shown once, when its time has come.</summary>
    void Send(Notification notification, string channelId);
}

/// <summary>Players can silence a channel in their device's settings.</summary>
public sealed record NotificationChannel(string Id, string Name, string Description, NotificationImportance Importance);

public enum NotificationImportance
{
    None = 0,
    Low = 2,
    Default = 3,
    High = 4,
}

/// <param name="FireTime">The device's own time.</param>
public sealed record Notification(string Title, string Text, DateTime FireTime);
