namespace ZarnTrials;

/// <summary>Result of one run of a mission.</summary>
/// <param name="Step">The last step: won, lost, or where the player got stuck.</param>
/// <param name="Seconds">Duration of the run, until the mission was over or the time was up.</param>
readonly record struct MissionOutcome(string Car, MissionStep Step, float Seconds)
{
    /// <summary>Average distance to the nearest police car during the chase, in meters. Distances above 100 count as 100.</summary>
    public float PoliceDistance { get; init; }

    /// <summary>Share of the chase in which the player was being caught.</summary>
    public float CaughtShare { get; init; }

    /// <summary>Remaining distance of the getaway, in meters.</summary>
    public float Left { get; init; }

    public bool IsUpright { get; init; }

    /// <summary>Longest time that the car stood still while the driver tried to move on, in seconds.</summary>
    public float StuckSeconds { get; init; }

    /// <summary>The last step that the player reached, and the unexpected things the player did on the way.</summary>
    public string? Story { get; init; }

    public bool IsWon => Step == MissionStep.Won;
    public bool IsOver => Step is MissionStep.Won or MissionStep.Lost;
}
