using Nimbo;

namespace ZarnStudios;

public static partial class Events
{
    /// <summary>The roulette page.</summary>
    public static class UISpinRoulette
    {
        // Nothing in the game listens to the following events.

        public static Event<List<RoulettePosition>> SpinRouletteInstanced = new(nameof(SpinRouletteInstanced));
        public static Event<RoulettePosition> DroppedItem = new(nameof(DroppedItem));
        public static Event SpinRouletteStarted = new(nameof(SpinRouletteStarted));
        public static Event SpinRouletteStopped = new(nameof(SpinRouletteStopped));
    }
}
