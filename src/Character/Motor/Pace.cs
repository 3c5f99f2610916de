namespace ZarnCharacter;

/// <summary>Movement speeds, in m/s. The walking animations match them, so the feet don't slide.</summary>
public static class Pace
{
    public const float Walk = 1.6f;
    public const float Run = 4.2f;
    public const float Sprint = 6.2f;
    public const float Crouched = 1.5f;

    /// <param name="magnitude">0.5 walks, 1 runs, 2 sprints. A gamepad's stick can also request values in between.</param>
    public static float SpeedOf(float magnitude, bool isCrouching)
    {
        if (isCrouching)
            return Math.Clamp(magnitude / 0.5f, 0f, 1f) * Crouched;
        return magnitude switch
        {
            <= 0.5f => MathF.Max(magnitude, 0f) / 0.5f * Walk,
            <= 1f => Walk + (magnitude - 0.5f) / 0.5f * (Run - Walk),
            _ => Run + MathF.Min(magnitude - 1f, 1f) * (Sprint - Run),
        };
    }
}
