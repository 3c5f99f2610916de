namespace ZarnStudios;

public static partial class Events
{
    /// <summary>The showroom.</summary>
    public static class ShowRoom
    {
        /// <summary>A showroom filter button was pressed (car class, or an empty text for all cars).</summary>
        public static Event<string> ShowRoomFilterButtonClicked = new(nameof(ShowRoomFilterButtonClicked));
    }
}
