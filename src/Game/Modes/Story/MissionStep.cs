namespace ZarnStudios;

/// <summary>Progress of a mission. It only moves forward, and skips the steps that a mission doesn't have.</summary>
public enum MissionStep
{
    None,

    /// <summary>The city, its people and the pictures are loading. The player can't do anything yet.</summary>
    Entering,

    /// <summary>The player is walking to the building.</summary>
    Approach,
    Inside,

    /// <summary>The friend is free, or the player has the money. The car is on its way.</summary>
    Freed,
    CarReady,
    Driving,

    /// <summary>The police are chasing the player's car.</summary>
    Chased,
    Won,
    Lost,
}
