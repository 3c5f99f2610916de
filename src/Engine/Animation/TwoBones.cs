using System.Numerics;

namespace ZarnEngine;

/// <summary>Inverse kinematics for arms and legs: finds the elbow or knee from the position of the hand or foot.</summary>
public static class TwoBones
{
    /// <summary>
    /// Maximum extension of a limb, as a share of its length. Without this limit, the elbow or knee would jump visibly just before the limb
    /// is straight.
    /// </summary>
    const float MaxExtension = 0.9985f;

    /// <summary>
    /// Returns the positions of the joint and of the limb's end. If the target is out of reach, the end stops short of it.
    /// </summary>
    /// <param name="jointDirection">Approximate direction in which the joint should point.</param>
    public static (Vector3 Joint, Vector3 End) Solve(Vector3 root, float upper, float lower, Vector3 target, Vector3 jointDirection)
    {
        var direction = target - root;
        var distance = Math.Clamp(direction.Length(), MathF.Abs(upper - lower) + 0.001f, (upper + lower) * MaxExtension);
        direction = direction.LengthSquared() < 1e-9f ? -Vector3.UnitY : Vector3.Normalize(direction);
        var along = (upper * upper - lower * lower + distance * distance) / (2f * distance);
        var aside = MathF.Sqrt(MathF.Max(upper * upper - along * along, 0f));
        jointDirection -= direction * Vector3.Dot(jointDirection, direction);
        jointDirection = jointDirection.LengthSquared() < 1e-9f ? Vector3.UnitZ : Vector3.Normalize(jointDirection);
        return (root + direction * along + jointDirection * aside, root + direction * distance);
    }

    /// <summary>Rotates both bones to move the end to the target.</summary>
    public static void Bend(Transform upper, Transform lower, Transform end, Vector3 target, Vector3 jointDirection)
    {
        var (root, middle, tip) = (upper.Position, lower.Position, end.Position);
        var (joint, reached) = Solve(root, Vector3.Distance(root, middle), Vector3.Distance(middle, tip), target, jointDirection);
        Turn(upper, middle - root, joint - root);
        Turn(lower, end.Position - lower.Position, reached - lower.Position);
    }

    static void Turn(Transform bone, Vector3 from, Vector3 to) =>
        bone.Rotation = Quaternion.Normalize(Between(Vector3.Normalize(from), Vector3.Normalize(to)) * bone.Rotation);

    /// <summary>Returns the shortest rotation from one direction to another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        var cosine = Vector3.Dot(from, to);
        if (cosine < -0.99999f)
            return Quaternion.CreateFromAxisAngle(
                Vector3.Normalize(Vector3.Cross(from, MathF.Abs(from.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY)),
                MathF.PI
            );
        var axis = Vector3.Cross(from, to);
        return Quaternion.Normalize(new(axis, 1f + cosine));
    }
}
