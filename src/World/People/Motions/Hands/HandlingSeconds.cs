namespace ZarnWorld;

/// <summary>Durations of hand animations, for weapon parts that have to move in step with them.</summary>
static class HandlingSeconds
{
    public const float LoadPistol = 1.6f;
    public const float LoadRifle = 2.1f;
    public const float LoadShell = 0.6f;
    public const float Pump = 0.45f;

    /// <summary>Distance that a shotgun's fore-end moves back, in meters.</summary>
    public const float PumpTravel = 0.095f;
}
