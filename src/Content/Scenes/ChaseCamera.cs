using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Follows a body from behind and above, looking where it goes.</summary>
public sealed class ChaseCamera : Component
{
    [Authored] public RigidBody Target = null!;
    public float Distance { get; set; } = 6f;
    public float Height { get; set; } = 2.2f;
    /// <summary>How quickly it swings behind a turning car, 1/s.</summary>
    public float Swing { get; set; } = 4f;

    Vector3 heading = Vector3.UnitZ;

    protected override void OnStart() => heading = Level(Target.Transform.Forward, Vector3.UnitZ);

    protected override void OnLateFrame()
    {
        if (!Target) return;
        // Half where the car points, half where it goes: a slide is seen from the side.
        var way = Target.Velocity.Length() > 3f ? Vector3.Normalize(Target.Velocity) : Target.Transform.Forward;
        var wanted = Level(way + Target.Transform.Forward, heading);
        heading = Level(Vector3.Lerp(heading, wanted, 1f - MathF.Exp(-Swing * Time.Delta)), heading);
        var focus = Target.Transform.Position + new Vector3(0f, 1f, 0f);
        Transform.Position = focus - heading * Distance + new Vector3(0f, Height - 1f, 0f);
        Transform.LookAt(focus + heading * 3f);
    }

    static Vector3 Level(Vector3 way, Vector3 otherwise)
    {
        way.Y = 0f;
        return way.LengthSquared() > 1e-4f ? Vector3.Normalize(way) : otherwise;
    }
}
