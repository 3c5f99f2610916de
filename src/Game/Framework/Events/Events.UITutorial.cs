namespace ZarnStudios;

public static partial class Events
{
    /// <summary>Tutorial steps.</summary>
    public static class UITutorial
    {
        /// <summary>Show the given tutorial step.</summary>
        public static Event<int> ShowTutorial = new(nameof(ShowTutorial));

        // Only scripts raise the following events.

        /// <summary>Hide the given tutorial step.</summary>
        public static Event<int> HideTutorial = new(nameof(HideTutorial));

        // Nothing in the game listens to the following events.

        public static Event ShowGoRace = new(nameof(ShowGoRace));
    }
}
