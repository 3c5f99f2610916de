namespace ZarnStudios;

/// <summary>Measures how far its car has come in a race, and for how long it drives.</summary>
public sealed partial class RaceCarProgress : Component
{
    /// <summary>Metres along the track, and with all laps: what the places are worked out from.</summary>
    [Runtime] public float distanceAlongTrack, totalProgress;
    /// <summary>Race time, seconds.</summary>
    [Runtime] public float currentTime;
}
