using System.Numerics;

namespace ZarnWorld;

/// <summary>Walks round a place on an ellipse and looks at it.</summary>
public sealed class WalkAround : Component
{
    public Vector3 Centre { get; set; }

    /// <summary>Along x and z, metres.</summary>
    public Vector2 Radii { get; set; } = new(6f, 6f);
    public float EyeHeight { get; set; } = 2.6f;
    public float SecondsPerRound { get; set; } = 60f;

    /// <summary>Swings so many degrees to both sides instead of going round; 0 goes round.</summary>
    public float Arc { get; set; }

    float angle;

    protected override void OnEnabled() => Place();

    protected override void OnFrame()
    {
        angle += Time.Delta * MathF.Tau / SecondsPerRound;
        Place();
    }

    void Place()
    {
        var (sin, cos) = MathF.SinCos(Arc == 0f ? angle : Arc * MathF.PI / 180f * MathF.Sin(angle));
        Transform.Position = Centre + new Vector3(sin * Radii.X, EyeHeight, cos * Radii.Y);
        Transform.LookAt(Centre);
    }
}
