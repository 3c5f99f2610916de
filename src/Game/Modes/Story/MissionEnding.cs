namespace ZarnStudios;

/// <summary>What waits at the end of a mission's escape route.</summary>
public enum MissionEnding
{
    /// <summary>Nothing: the player only has to reach the finish on the road.</summary>
    Road,

    /// <summary>A truck takes the player's car in and shuts its door.</summary>
    Truck,
}
