namespace ZarnStudios;

/// <summary>A checkpoint across the road: counts the laps of the cars that pass.</summary>
public sealed partial class RaceCheckTrigger : Component
{
    /// <summary>Its place among the race's checkpoints.</summary>
    public int pointIndex;
    /// <summary>Number of checkpoints of the race.</summary>
    public int totalPointValue;
    public int totalLap;
    /// <summary>Metres along the track, measured after the start.</summary>
    [Runtime] public float roadPosition;
}
