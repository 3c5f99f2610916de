using System.Numerics;

namespace ZarnEngine;

/// <summary>The part of the world that a view shows, as six planes that face inward.</summary>
public readonly struct Frustum
{
    readonly Plane left;
    readonly Plane right;
    readonly Plane bottom;
    readonly Plane top;
    readonly Plane near;
    readonly Plane far;

    public Frustum(in Matrix4x4 viewProjection)
    {
        var m = viewProjection;
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41);
        Vector4 y = new(m.M12, m.M22, m.M32, m.M42);
        Vector4 z = new(m.M13, m.M23, m.M33, m.M43);
        Vector4 w = new(m.M14, m.M24, m.M34, m.M44);
        (left, right) = (Plane.Normalize(new(w + x)), Plane.Normalize(new(w - x)));
        (bottom, top) = (Plane.Normalize(new(w + y)), Plane.Normalize(new(w - y)));
        (near, far) = (Plane.Normalize(new(w + z)), Plane.Normalize(new(w - z)));
    }

    /// <summary>Returns false only if no part of the box can be visible.</summary>
    public bool Touches(in Bounds box)
    {
        var (center, extents) = (box.Center, box.Extents);
        return Reaches(left, center, extents)
            && Reaches(right, center, extents)
            && Reaches(near, center, extents)
            && Reaches(bottom, center, extents)
            && Reaches(top, center, extents)
            && Reaches(far, center, extents);
    }

    static bool Reaches(in Plane plane, Vector3 center, Vector3 extents) =>
        Plane.DotCoordinate(plane, center) + Vector3.Dot(Vector3.Abs(plane.Normal), extents) >= 0f;
}
