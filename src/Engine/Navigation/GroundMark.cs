using System.Numerics;

namespace ZarnEngine;

/// <summary>An upright box on the ground, turned about the vertical, that blocks it or makes it a door's way.</summary>
readonly record struct GroundMark(Vector3 Centre, Vector3 HalfSize, Vector2 Along, short Door)
{
    /// <summary>In place of a door: nobody gets through.</summary>
    public const short Blocks = -2;

    public static GroundMark From(Transform transform, Vector3 centre, Vector3 size, float margin, short door)
    {
        var forward = new Vector2(transform.Forward.X, transform.Forward.Z);
        var scaled = Vector3.Abs(size * transform.LossyScale) * 0.5f + new Vector3(margin, 0f, margin);
        return new(
            transform.TransformPoint(centre),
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
            return new(Centre, new Vector3(x, HalfSize.Y, z) * 2f);
        }
    }

    /// <summary>Ground at this height counts a step below and above the box, too.</summary>
    public bool Contains(Vector3 place)
    {
        var away = place - Centre;
        return MathF.Abs(away.Y) <= HalfSize.Y + NavigationTile.HighestStep
            && MathF.Abs(away.X * Along.Y - away.Z * Along.X) <= HalfSize.X
            && MathF.Abs(away.X * Along.X + away.Z * Along.Y) <= HalfSize.Z;
    }
}
