namespace ZarnStudios;

/// <summary>Progress of a mission. It only moves forward, and skips the steps that a mission doesn't have.</summary>
public enum MissionStep
{
    None,

    /// <summary>The player doesn't have control yet: the city is loading, or the comic page or the camera shots are shown.</summary>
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
