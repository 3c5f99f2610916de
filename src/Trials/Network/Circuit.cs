using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// A lap of changing bends at 200 km/h, with a lateral acceleration of up to 1.3 g. The car's position depends only on the time.
/// </summary>
static class Circuit
{
    public const float Speed = 55.6f; // m/s
    const float Radius = 300f;
    const float Swing = 10f;
    const float Bends = 3f;
    static readonly Vector3 Center = new(0f, 0f, 200f);

    public static (Vector3 Position, Quaternion Rotation) At(double seconds)
    {
        var angle = (float)(seconds * Speed / Radius % Math.Tau);
        var ((sin, cos), (aside, along)) = (MathF.SinCos(angle), MathF.SinCos(Bends * angle));
        var (radius, widening) = (Radius + Swing * aside, Swing * Bends * along);
        return (
            Center + radius * new Vector3(-cos, 0f, sin),
            Rotations.Look(new(radius * sin - widening * cos, 0f, radius * cos + widening * sin))
        );
    }
}
