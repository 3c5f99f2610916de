using System.Numerics;

namespace ZarnWorld;

public sealed partial class MeshBuilder
{
    /// <summary>Adds a flat polygon with vertices of its own, so its edges look sharp.</summary>
    public void Face(params ReadOnlySpan<Vector3> corners)
    {
        var normal = Vector3.Zero;
        for (var i = 2; i < corners.Length; i++)
            normal += Vector3.Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
        if (normal.LengthSquared() < MinArea)
            return;
        normal = Vector3.Normalize(normal);
        var first = vertices.Count;
        for (var i = 0; i < corners.Length; i++)
            Vertex(
                corners[i],
                normal,
                i switch
                {
                    0 => new(0, 1),
                    1 => new(0, 0),
                    2 => new(1, 0),
                    _ => new(1, 1),
                }
            );
        for (var i = 2; i < corners.Length; i++)
            Triangle(first, first + i - 1, first + i);
    }

    public void Box(Vector3 center, Vector3 size) => TaperedBox(center, size, Vector2.One);

    /// <summary>Adds a box whose top is <paramref name="top"/> times as wide (x) and long (z) as its bottom.</summary>
    public void TaperedBox(Vector3 center, Vector3 size, Vector2 top, float shiftOfTop = 0f)
    {
        var e = size * 0.5f;
        Vector3 At(int x, int y, int z) =>
            center + (y < 0 ? new Vector3(x * e.X, -e.Y, z * e.Z) : new Vector3(x * e.X * top.X, e.Y, z * e.Z * top.Y + shiftOfTop));
        Face(At(-1, 1, -1), At(-1, 1, 1), At(1, 1, 1), At(1, 1, -1));
        Face(At(-1, -1, 1), At(-1, -1, -1), At(1, -1, -1), At(1, -1, 1));
        Face(At(-1, -1, -1), At(-1, 1, -1), At(1, 1, -1), At(1, -1, -1));
        Face(At(1, -1, 1), At(1, 1, 1), At(-1, 1, 1), At(-1, -1, 1));
        Face(At(1, -1, -1), At(1, 1, -1), At(1, 1, 1), At(1, -1, 1));
        Face(At(-1, -1, 1), At(-1, 1, 1), At(-1, 1, -1), At(-1, -1, -1));
    }

    /// <summary>
    /// Revolves a profile of (position along the axis, radius) around the x axis. The outside is to the left of the profile's direction.
    /// Edges sharper than <paramref name="creaseDegrees"/> stay crisp.
    /// </summary>
    public void Lathe(
        ReadOnlySpan<Vector2> profile,
        int segments,
        float creaseDegrees = 35f,
        float fromDegrees = 0f,
        float toDegrees = 360f
    )
    {
        var crease = MathF.Cos(creaseDegrees * MathF.PI / 180f);
        Span<Vector2> directions = stackalloc Vector2[profile.Length - 1];
        for (var i = 0; i < directions.Length; i++)
            directions[i] = Vector2.Normalize(profile[i + 1] - profile[i]);
        for (var i = 0; i < directions.Length; i++)
        {
            var start = i > 0 && Vector2.Dot(directions[i - 1], directions[i]) > crease ? directions[i - 1] + directions[i] : directions[i];
            var end =
                i + 1 < directions.Length && Vector2.Dot(directions[i], directions[i + 1]) > crease
                    ? directions[i] + directions[i + 1]
                    : directions[i];
            Band(profile[i], profile[i + 1], LeftOf(start), LeftOf(end), segments, fromDegrees, toDegrees);
        }

        static Vector2 LeftOf(Vector2 direction) => Vector2.Normalize(new Vector2(-direction.Y, direction.X));
    }

    void Band(Vector2 a, Vector2 b, Vector2 normalA, Vector2 normalB, int segments, float fromDegrees, float toDegrees)
    {
        var first = vertices.Count;
        for (var i = 0; i <= segments; i++)
        {
            var part = (float)i / segments;
            var (sin, cos) = MathF.SinCos((fromDegrees + (toDegrees - fromDegrees) * part) * MathF.PI / 180f);
            Vertex(new(a.X, a.Y * cos, a.Y * sin), new(normalA.X, normalA.Y * cos, normalA.Y * sin), new(part, 0));
            Vertex(new(b.X, b.Y * cos, b.Y * sin), new(normalB.X, normalB.Y * cos, normalB.Y * sin), new(part, 1));
        }
        for (var i = 0; i < segments; i++)
        {
            var v = first + 2 * i;
            Quad(v, v + 2, v + 3, v + 1);
        }
    }

    /// <summary>Adds a round bar along a path, with closed ends. A path that returns to its start makes a ring.</summary>
    public void Tube(ReadOnlySpan<Vector3> path, float radius, int sides = 8)
    {
        var before = -1;
        var across = Vector3.Zero;
        var isRing = Vector3.DistanceSquared(path[0], path[^1]) < 1e-8f;
        for (var i = 0; i < path.Length; i++)
        {
            var isEnd = i == 0 || i == path.Length - 1;
            var along = Vector3.Normalize(
                isRing && isEnd ? path[1] - path[^2] : path[Math.Min(i + 1, path.Length - 1)] - path[Math.Max(i - 1, 0)]
            );
            if (i == 0)
                across = MathF.Abs(along.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX;
            across = Vector3.Normalize(across - along * Vector3.Dot(across, along));
            var other = Vector3.Cross(along, across);
            var ring = vertices.Count;
            for (var s = 0; s <= sides; s++)
            {
                var (sin, cos) = MathF.SinCos(s * 2f * MathF.PI / sides);
                var normal = across * cos + other * sin;
                Vertex(path[i] + normal * radius, normal);
            }
            if (before >= 0)
                for (var s = 0; s < sides; s++)
                    Quad(before + s, before + s + 1, ring + s + 1, ring + s);
            if (i == 0 && !isRing)
                Disc(path[i], other, across, radius, sides);
            if (i == path.Length - 1 && !isRing)
                Disc(path[i], across, other, radius, sides);
            before = ring;
        }
    }

    /// <summary>Adds a disc that faces <paramref name="across"/> × <paramref name="up"/>, both unit vectors.</summary>
    public void Disc(Vector3 center, Vector3 across, Vector3 up, float radius, int sides = 12)
    {
        var normal = Vector3.Cross(across, up);
        var middle = Vertex(center, normal, new(0.5f, 0.5f));
        for (var s = 0; s <= sides; s++)
        {
            var (sin, cos) = MathF.SinCos(s * 2f * MathF.PI / sides);
            Vertex(center + (across * cos + up * sin) * radius, normal, new(0.5f - 0.5f * cos, 0.5f - 0.5f * sin));
        }
        for (var s = 1; s <= sides; s++)
            Triangle(middle, middle + s, middle + s + 1);
    }

    /// <summary>
    /// Adds a superellipsoid that fills a box. A squareness of 2 gives an ellipsoid; larger values approach the box. A
    /// <paramref name="back"/> below 1 cuts off the rear end, at that share of half the length from the center.
    /// </summary>
    public void Pod(Vector3 center, Vector3 size, float squareness = 2.6f, int segments = 10, int rings = 6, float back = 1f)
    {
        var first = vertices.Count;
        var power = 2f / squareness;
        for (var ring = 0; ring <= rings; ring++)
        for (var s = 0; s <= segments; s++)
        {
            var (up, level) = MathF.SinCos((ring / (float)rings - 0.5f) * MathF.PI);
            var (sin, cos) = MathF.SinCos(s * MathF.Tau / segments);
            var on = new Vector3(Power(level, power) * Power(cos, power), Power(up, power), Power(level, power) * Power(sin, power));
            var normal = new Vector3(Power(on.X, squareness - 1f), Power(on.Y, squareness - 1f), Power(on.Z, squareness - 1f)) / size;
            if (on.Z < -back)
            {
                on.Z = -back;
                normal = -Vector3.UnitZ;
            }
            Vertex(center + on * size * 0.5f, Vector3.Normalize(normal));
        }
        for (var ring = 0; ring < rings; ring++)
        for (var s = 0; s < segments; s++)
        {
            var v = first + ring * (segments + 1) + s;
            Quad(v, v + segments + 1, v + segments + 2, v + 1);
        }

        static float Power(float value, float power) =>
            MathF.Abs(value) < 1e-5f ? 0f : MathF.CopySign(MathF.Pow(MathF.Abs(value), power), value);
    }
}
