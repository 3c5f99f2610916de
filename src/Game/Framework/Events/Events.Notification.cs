namespace ZarnStudios;

public static partial class Events
{
    /// <summary>Notifications.</summary>
    public static class Notification
    {
        // Nothing in the game listens to the following events.

        public static Event<int, int> AddNotification = new(nameof(AddNotification));
    }
}
