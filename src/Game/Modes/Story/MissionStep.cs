namespace ZarnStudios;

/// <summary>Where a mission is. It only goes forward; what a mission hasn't got is passed over.</summary>
public enum MissionStep
{
    None,

    /// <summary>City, people and pictures come; the player can't do anything yet.</summary>
    Entering,

    /// <summary>On foot, on his way to the building.</summary>
    Approach,
    Inside,

    /// <summary>The friend is free, or the money is his. His car is on its way.</summary>
    Freed,
    CarReady,
    Driving,

    /// <summary>The police are after his car.</summary>
    Chased,
    Won,
    Lost,
}
