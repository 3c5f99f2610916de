namespace ZarnStudios;

/// <summary>How one car came in. Who was still on the road has a made-up time.</summary>
public sealed record RaceResult(RaceModeManager.SpawnedCarClass Car, float Seconds, bool IsPlayer);
