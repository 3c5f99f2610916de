namespace ZarnStudios;

public static partial class Events
{
    /// <summary>The showroom.</summary>
    public static class ShowRoom
    {
        /// <summary>A showroom filter button was pressed (the filter).</summary>
        public static Event<string> ShowRoomFilterButtonClicked = new(nameof(ShowRoomFilterButtonClicked));
    }
}
