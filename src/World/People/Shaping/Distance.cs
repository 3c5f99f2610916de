using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Signed distance functions: each returns the distance from a point to a shape's surface in meters, negative inside. Shapes can be joined
/// smoothly, like flesh and cloth.
/// </summary>
static class Distance
{
    /// <summary>Smooth union: two surfaces closer to each other than <paramref name="blend"/> flow together.</summary>
    public static float Join(float a, float b, float blend)
    {
        var h = MathF.Max(blend - MathF.Abs(a - b), 0f) / blend;
        return MathF.Min(a, b) - h * h * blend * 0.25f;
    }

    /// <summary>Smooth intersection of two shapes.</summary>
    public static float Intersect(float a, float b, float blend) => -Join(-a, -b, blend);

    public static float Subtract(float a, float cut, float blend) => -Join(-a, cut, blend);

    public static float Sphere(Vector3 p, Vector3 center, float radius) => Vector3.Distance(p, center) - radius;

    public static float Ellipsoid(Vector3 p, Vector3 center, Vector3 radii)
    {
        p -= center;
        var (near, far) = ((p / radii).Length(), (p / (radii * radii)).Length());
        return far < 1e-6f ? -MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z)) : near * (near - 1f) / far;
    }

    /// <summary>A ball at each end, and everything between them.</summary>
    public static float Cone(Vector3 p, Vector3 a, Vector3 b, float radiusA, float radiusB)
    {
        var ba = b - a;
        var length2 = ba.LengthSquared();
        var narrowing = radiusA - radiusB;
        var slope2 = length2 - narrowing * narrowing;
        var inverse = 1f / length2;
        var pa = p - a;
        var y = Vector3.Dot(pa, ba);
        var z = y - length2;
        var x2 = (pa * length2 - ba * y).LengthSquared();
        var (y2, z2) = (y * y * length2, z * z * length2);
        var k = MathF.Sign(narrowing) * narrowing * narrowing * x2;
        if (MathF.Sign(z) * slope2 * z2 > k)
            return MathF.Sqrt(x2 + z2) * inverse - radiusB;
        if (MathF.Sign(y) * slope2 * y2 < k)
            return MathF.Sqrt(x2 + y2) * inverse - radiusA;
        return (MathF.Sqrt(x2 * slope2 * inverse) + y * narrowing) * inverse - radiusA;
    }

    /// <param name="half">Distance from the center to each side.</param>
    public static float Box(Vector3 p, Vector3 center, Vector3 half, float rounding)
    {
        var q = Vector3.Abs(p - center) - half + new Vector3(rounding);
        return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0f) - rounding;
    }

    /// <summary>Distance to the line segment between two points.</summary>
    public static float ToLine(Vector3 p, Vector3 a, Vector3 b)
    {
        var along = Math.Clamp(Vector3.Dot(p - a, b - a) / (b - a).LengthSquared(), 0f, 1f);
        return Vector3.Distance(p, Vector3.Lerp(a, b, along));
    }

    /// <summary>
    /// Mirrors a point to the right side. Both halves of a body are alike, so only the right half of each shape is defined.
    /// </summary>
    public static Vector3 MirrorRight(Vector3 p) => p with { X = MathF.Abs(p.X) };

    /// <summary>Bell curve: 1 at the middle, and almost 0 beyond two widths.</summary>
    public static float Bell(float x, float middle, float width) => MathF.Exp(-(x - middle) * (x - middle) / (width * width));

    public static float Ease(float x, float from, float to)
    {
        x = Math.Clamp((x - from) / (to - from), 0f, 1f);
        return x * x * (3f - 2f * x);
    }
}
