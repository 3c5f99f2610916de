using System.Numerics;

namespace ZarnEngine;

/// <summary>An upright box, rotated around the vertical, in which ground is blocked or belongs to a door.</summary>
readonly record struct GroundMark(Vector3 Center, Vector3 HalfSize, Vector2 Along, short Door)
{
    /// <summary>Value of <see cref="Door"/> for a box that blocks the ground.</summary>
    public const short Blocks = -2;

    public static GroundMark From(Transform transform, Vector3 center, Vector3 size, float margin, short door)
    {
        var forward = new Vector2(transform.Forward.X, transform.Forward.Z);
        var scaled = Vector3.Abs(size * transform.LossyScale) * 0.5f + new Vector3(margin, 0f, margin);
        return new(
            transform.TransformPoint(center),
            scaled,
            forward.LengthSquared() > 1e-6f ? Vector2.Normalize(forward) : Vector2.UnitY,
            door
        );
    }

    public Bounds Bounds
    {
        get
        {
            var (x, z) = (
                HalfSize.X * MathF.Abs(Along.Y) + HalfSize.Z * MathF.Abs(Along.X),
                HalfSize.X * MathF.Abs(Along.X) + HalfSize.Z * MathF.Abs(Along.Y)
            );
            return new(Center, new Vector3(x, HalfSize.Y, z) * 2f);
        }
    }

    /// <summary>Returns whether the box contains a point on the ground. The height may be off by one step.</summary>
    public bool Contains(Vector3 point)
    {
        var offset = point - Center;
        return MathF.Abs(offset.Y) <= HalfSize.Y + NavigationTile.MaxStep
            && MathF.Abs(offset.X * Along.Y - offset.Z * Along.X) <= HalfSize.X
            && MathF.Abs(offset.X * Along.X + offset.Z * Along.Y) <= HalfSize.Z;
    }
}
