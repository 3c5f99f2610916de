namespace ZarnEngine;

/// <summary>Easing functions for tweens, from 0 to 1.</summary>
public static class Easings
{
    public static float Linear(float t) => t;

    public static float OutQuad(float t) => t * (2f - t);

    public static float OutCubic(float t) => 1f - MathF.Pow(1f - t, 3f);

    public static float OutExpo(float t) => t >= 1f ? 1f : 1f - MathF.Pow(2f, -10f * t);

    public static float InOutSine(float t) => 0.5f - 0.5f * MathF.Cos(MathF.PI * t);

    /// <summary>Overshoots a little and comes back.</summary>
    public static float OutBack(float t) => 1f + 2.70158f * MathF.Pow(t - 1f, 3f) + 1.70158f * MathF.Pow(t - 1f, 2f);
}
