using System.Numerics;

namespace ZarnTrials;

/// <summary>A round of changing bends at 200 km/h, up to 1.3 g sideways: where the car is follows from the time.</summary>
static class Circuit
{
    public const float Speed = 55.6f; // m/s
    const float Radius = 300f,
        Swing = 10f,
        Bends = 3f;
    static readonly Vector3 Centre = new(0f, 0f, 200f);

    public static (Vector3 Position, Quaternion Rotation) At(double seconds)
    {
        var angle = (float)(seconds * Speed / Radius % Math.Tau);
        var ((sin, cos), (aside, along)) = (MathF.SinCos(angle), MathF.SinCos(Bends * angle));
        var (radius, widening) = (Radius + Swing * aside, Swing * Bends * along);
        return (
            Centre + radius * new Vector3(-cos, 0f, sin),
            Rotations.Look(new(radius * sin - widening * cos, 0f, radius * cos + widening * sin))
        );
    }
}
