using System.Numerics;

namespace ZarnWorld;

/// <summary>How somebody fits under a roof: the lower it is, the further he leans back, and the shorter he is.</summary>
/// <param name="Lean">Degrees, as <see cref="HumanMotions.LeanBack"/>.</param>
/// <param name="Size">1 for 1.80 m.</param>
public readonly record struct SittingPose(float Lean, float Size)
{
    /// <summary>Metres from the cushion to above the hair, as one likes to sit.</summary>
    public const float Upright = 0.96f;
    const float LeastLean = 14f,
        MostLean = 50f,
        LeastSize = 0.90f;

    /// <summary>Degrees of the back from straight up.</summary>
    public float BackAngle => Lean * 0.93f;

    /// <param name="headroom">From the cushion to the lining.</param>
    public static SittingPose Under(float headroom)
    {
        var size = Math.Clamp(headroom / 0.88f, LeastSize, 1f);
        var lean = LeastLean;
        while (lean < MostLean && Height(lean) * size > headroom - 0.015f)
            lean += 1f;
        return new(lean, size);
    }

    /// <summary>From the cushion to the top of the hair.</summary>
    static float Height(float lean) => SittingMotion.HipsAboveSeat + 0.535f * Cos(lean * 0.93f) + 0.345f * Cos(lean * 0.25f);

    /// <summary>Metres by which somebody of full size must sit deeper to fit as well.</summary>
    public float Slouch => (1f - Size) * Height(Lean);

    /// <summary>Between the eyes, seen from the cushion.</summary>
    public Vector3 Eyes =>
        Size
        * new Vector3(
            0f,
            Height(Lean) - 0.13f,
            0.1f - 0.535f * MathF.Sin(BackAngle * (MathF.PI / 180f)) - 0.2f * MathF.Sin(Lean * 0.25f * (MathF.PI / 180f))
        );

    static float Cos(float degrees) => MathF.Cos(degrees * (MathF.PI / 180f));
}
