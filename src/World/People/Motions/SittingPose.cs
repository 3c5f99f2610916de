using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// How a driver fits under a car's roof: the lower the roof, the farther the driver leans back, and the smaller the driver is.
/// </summary>
/// <param name="Lean">In degrees, as <see cref="HumanMotions.LeanBack"/>.</param>
/// <param name="Size">Relative height; 1 is 1.80 m.</param>
public readonly record struct SittingPose(float Lean, float Size)
{
    /// <summary>Comfortable distance from the cushion to just above the hair, in meters.</summary>
    public const float Upright = 0.96f;

    const float MinLean = 14f;
    const float MaxLean = 50f;
    const float MinSize = 0.90f;

    /// <summary>Angle between the back and the vertical, in degrees.</summary>
    public float BackAngle => Lean * 0.93f;

    /// <param name="headroom">Distance from the cushion to the headliner, in meters.</param>
    public static SittingPose Under(float headroom)
    {
        var size = Math.Clamp(headroom / 0.88f, MinSize, 1f);
        var lean = MinLean;
        while (lean < MaxLean && Height(lean) * size > headroom - 0.015f)
            lean += 1f;
        return new(lean, size);
    }

    /// <summary>Returns the distance from the cushion to the top of the hair, in meters.</summary>
    static float Height(float lean) => SittingMotion.HipsAboveSeat + 0.535f * Cos(lean * 0.93f) + 0.345f * Cos(lean * 0.25f);

    /// <summary>How much lower a full-size driver has to sit to fit under the same roof, in meters.</summary>
    public float Slouch => (1f - Size) * Height(Lean);

    /// <summary>Point between the eyes, relative to the cushion.</summary>
    public Vector3 Eyes =>
        Size
        * new Vector3(
            0f,
            Height(Lean) - 0.13f,
            0.1f - 0.535f * MathF.Sin(BackAngle * (MathF.PI / 180f)) - 0.2f * MathF.Sin(Lean * 0.25f * (MathF.PI / 180f))
        );

    static float Cos(float degrees) => MathF.Cos(degrees * (MathF.PI / 180f));
}
