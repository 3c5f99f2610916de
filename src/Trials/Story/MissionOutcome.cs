namespace ZarnTrials;

/// <summary>How one run of a mission went.</summary>
/// <param name="Step">The last one: won, lost, or where it got stuck.</param>
/// <param name="Seconds">From the player's first step, or turn of the wheel, to the end.</param>
readonly record struct MissionOutcome(string Car, MissionStep Step, float Seconds)
{
    /// <summary>Metres to the nearest police car, on average, from the moment they are after him; at most 100 count.</summary>
    public float Police { get; init; }

    /// <summary>Share of that time in which he was being caught.</summary>
    public float Near { get; init; }

    /// <summary>Metres of the way out that were left.</summary>
    public float Left { get; init; }
    public bool IsUpright { get; init; }

    /// <summary>Seconds for which his car stood still at the wheel of somebody who wanted to go on, at the most.</summary>
    public float Stuck { get; init; }

    /// <summary>How far he came, and what he did there that nobody expects.</summary>
    public string? Story { get; init; }

    public bool IsWon => Step == MissionStep.Won;
    public bool IsOver => Step is MissionStep.Won or MissionStep.Lost;
}
