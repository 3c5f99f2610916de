using System.Numerics;

namespace ZarnTrials;

/// <summary>Moves a camera along an ellipse around a point, and keeps it aimed there.</summary>
public sealed class CameraOrbit : Component
{
    public Vector3 Center { get; set; }

    /// <summary>Along x and z, in meters.</summary>
    public Vector2 Radii { get; set; } = new(6f, 6f);

    public float EyeHeight { get; set; } = 2.6f;
    public float SecondsPerOrbit { get; set; } = 60f;

    /// <summary>How far the camera swings to each side, in degrees. At 0, it circles the point instead.</summary>
    public float Arc { get; set; }

    float angle;

    protected override void OnEnabled() => Place();

    protected override void OnFrame()
    {
        angle += Time.Delta * MathF.Tau / SecondsPerOrbit;
        Place();
    }

    void Place()
    {
        var (sin, cos) = MathF.SinCos(Arc == 0f ? angle : Arc * MathF.PI / 180f * MathF.Sin(angle));
        Transform.Position = Center + new Vector3(sin * Radii.X, EyeHeight, cos * Radii.Y);
        Transform.LookAt(Center);
    }
}
