using System.Numerics;

namespace ZarnEngine;

/// <summary>Arms and legs: where the joint between two bones goes when the end is given.</summary>
public static class TwoBones
{
    /// <summary>A limb is never quite straight, or its joint would snap.</summary>
    const float LongestShare = 0.9985f;

    /// <summary>The joint's place, and the end's as far as the bones reach.</summary>
    /// <param name="towards">Where the joint shall point, roughly.</param>
    public static (Vector3 Joint, Vector3 End) Solve(Vector3 root, float upper, float lower, Vector3 target, Vector3 towards)
    {
        var way = target - root;
        var distance = Math.Clamp(way.Length(), MathF.Abs(upper - lower) + 0.001f, (upper + lower) * LongestShare);
        way = way.LengthSquared() < 1e-9f ? -Vector3.UnitY : Vector3.Normalize(way);
        var along = (upper * upper - lower * lower + distance * distance) / (2f * distance);
        var aside = MathF.Sqrt(MathF.Max(upper * upper - along * along, 0f));
        towards -= way * Vector3.Dot(towards, way);
        towards = towards.LengthSquared() < 1e-9f ? Vector3.UnitZ : Vector3.Normalize(towards);
        return (root + way * along + towards * aside, root + way * distance);
    }

    /// <summary>Turns both bones so that the end reaches the target.</summary>
    public static void Bend(Transform upper, Transform lower, Transform end, Vector3 target, Vector3 towards)
    {
        var (root, middle, tip) = (upper.Position, lower.Position, end.Position);
        var (joint, reached) = Solve(root, Vector3.Distance(root, middle), Vector3.Distance(middle, tip), target, towards);
        Turn(upper, middle - root, joint - root);
        Turn(lower, end.Position - lower.Position, reached - lower.Position);
    }

    static void Turn(Transform bone, Vector3 from, Vector3 to) =>
        bone.Rotation = Quaternion.Normalize(Between(Vector3.Normalize(from), Vector3.Normalize(to)) * bone.Rotation);

    /// <summary>The shortest turn from one direction to another.</summary>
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
