namespace ZarnStudios;

/// <summary>What waits at the end of a mission's escape route.</summary>
public enum MissionEnding
{
    /// <summary>The player only has to get this far on the road.</summary>
    Road,

    /// <summary>A truck takes the player's car in and shuts its door.</summary>
    Truck,
}
