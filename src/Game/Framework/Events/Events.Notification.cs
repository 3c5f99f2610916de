namespace ZarnStudios;

public static partial class Events
{
    /// <summary>Notifications.</summary>
    public static class Notification
    {
        public static Event<int, int> AddNotification = new(nameof(AddNotification));
    }
}
