namespace ZarnStudios;

/// <summary>
/// Result of one car. A car that is still on the road gets an estimated time in the career. Online, it has none until it finishes.
/// </summary>
public sealed record RaceResult(RaceModeManager.SpawnedCarClass Car, float? Seconds, bool IsPlayer)
{
    public string Time => Seconds is { } seconds ? RaceModeManager.FormatTime(seconds) : "…";
}
