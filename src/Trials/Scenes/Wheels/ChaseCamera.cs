using System.Numerics;

namespace ZarnTrials;

/// <summary>Follows a car from behind and above.</summary>
sealed class ChaseCamera : Component
{
    public Transform? Target { get; set; }
    public float Distance { get; set; } = 6f;
    public float Height { get; set; } = 2.2f;

    /// <summary>Rate at which the camera swings behind a turning car, per second.</summary>
    public float Swing { get; set; } = 4f;

    Vector3 heading = Vector3.UnitZ;
    Transform? followed;
    Vector3 last;

    protected override void OnLateFrame()
    {
        if (!Target || Time.Delta <= 0f)
            return;
        var position = Target.Position;
        if (!ReferenceEquals(followed, Target))
            (followed, last, heading) = (Target, position, Level(Target.Forward, Vector3.UnitZ));
        var velocity = (position - last) / Time.Delta;
        last = position;

        // Average the car's heading and its direction of travel, to show slides from the side.
        var direction = velocity.Length() > 3f && Vector3.Dot(velocity, Target.Forward) > 0f ? Vector3.Normalize(velocity) : Target.Forward;
        heading = Level(Vector3.Lerp(heading, Level(direction + Target.Forward, heading), 1f - MathF.Exp(-Swing * Time.Delta)), heading);
        var focus = position + new Vector3(0f, 1f, 0f);
        Transform.Position = focus - heading * Distance + new Vector3(0f, Height - 1f, 0f);
        Transform.LookAt(focus + heading * 3f);
    }

    static Vector3 Level(Vector3 direction, Vector3 otherwise)
    {
        direction.Y = 0f;
        return direction.LengthSquared() > 1e-4f ? Vector3.Normalize(direction) : otherwise;
    }
}
