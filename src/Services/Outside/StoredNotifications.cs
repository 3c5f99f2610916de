using System.Text.Json;
using ZarnEngine;

namespace ZarnServices;

/// <summary>Saves reminders to a file, for a desktop service to show while the game is closed.</summary>
public sealed class StoredNotifications(DataFolder folder) : INotifications
{
    const string FileName = "reminders.json";

    readonly List<Reminder> reminders = Read(folder);

    public void RegisterChannel(NotificationChannel channel) { }

    public void Send(Notification notification, string channelId)
    {
        reminders.Add(new(channelId, notification.Title, notification.Text, notification.FireTime));
        try
        {
            folder.Write(FileName, JsonSerializer.SerializeToUtf8Bytes(reminders, JsonSerializerOptions.Web));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A reminder can't be written: {e.Message}");
        }
    }

    static List<Reminder> Read(DataFolder folder)
    {
        try
        {
            return folder.ReadText(FileName) is { } text
                ? JsonSerializer.Deserialize<List<Reminder>>(text, JsonSerializerOptions.Web) ?? []
                : [];
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The reminders can't be read: {e.Message}");
            return [];
        }
    }

    sealed record Reminder(string Channel, string Title, string Text, DateTime FireTime);
}
