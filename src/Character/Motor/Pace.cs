namespace ZarnCharacter;

/// <summary>How fast people go. Legs that shall stand on the ground keep to these figures.</summary>
public static class Pace
{
    /// <summary>m/s.</summary>
    public const float Walk = 1.6f,
        Run = 4.2f,
        Sprint = 6.2f,
        Crouched = 1.5f;

    /// <param name="magnitude">0.5 walks, 1 runs, 2 sprints; a stick may say anything between.</param>
    public static float SpeedOf(float magnitude, bool isCrouching) =>
        isCrouching ? Math.Clamp(magnitude / 0.5f, 0f, 1f) * Crouched
        : magnitude <= 0.5f ? MathF.Max(magnitude, 0f) / 0.5f * Walk
        : magnitude <= 1f ? Walk + (magnitude - 0.5f) / 0.5f * (Run - Walk)
        : Run + MathF.Min(magnitude - 1f, 1f) * (Sprint - Run);
}
