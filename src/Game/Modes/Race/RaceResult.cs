namespace ZarnStudios;

/// <summary>
/// How one car came in. Who was still on the road has a made-up time in the career; online he has none until he arrives.
/// </summary>
public sealed record RaceResult(RaceModeManager.SpawnedCarClass Car, float? Seconds, bool IsPlayer)
{
    public string Time => Seconds is { } seconds ? RaceModeManager.FormatTime(seconds) : "…";
}
