namespace ZarnStudios;

public static partial class Events
{
    /// <summary>Events that are reported to analytics.</summary>
    public static class Analytics
    {
        /// <summary>A car was bought (car item ID).</summary>
        public static Event<string> BuyedCar = new(nameof(BuyedCar));

        /// <summary>A race finished, online or in the career (race index, finishing position).</summary>
        public static Event<int, string> RaceFinished = new(nameof(RaceFinished));

        /// <summary>A story mission was won (story index, difficulty).</summary>
        public static Event<int, int> StoryCompleted = new(nameof(StoryCompleted));

        /// <summary>A story mission was lost (story index, difficulty).</summary>
        public static Event<int, int> StoryDead = new(nameof(StoryDead));

        /// <summary>A parking stage ended (stage index, difficulty, whether it was won).</summary>
        public static Event<int, int, bool> ParkCompleted = new(nameof(ParkCompleted));

        /// <summary>A car part was upgraded (car, category, level).</summary>
        public static Event<string, string, string> Upgraded = new(nameof(Upgraded));

        /// <summary>An item from the cart of the customize page was bought (car item ID, item ID).</summary>
        public static Event<string, string> Customize = new(nameof(Customize));

        /// <summary>The inventory failed to load.</summary>
        public static Event InventoryError = new(nameof(InventoryError));

        /// <summary>A tutorial step was shown (step number).</summary>
        public static Event<int> ShowedTutorial = new(nameof(ShowedTutorial));

        /// <summary>A race finished during the tutorial (race, finishing position).</summary>
        public static Event<string, string> TutorialRaceFinished = new(nameof(TutorialRaceFinished));
    }
}
