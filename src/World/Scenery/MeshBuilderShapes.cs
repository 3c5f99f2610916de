using System.Numerics;

namespace ZarnWorld;

/// <summary>Simple shapes without the faces that nobody can see, because a software renderer pays for every triangle.</summary>
static class MeshBuilderShapes
{
    /// <summary>Adds a box without a bottom.</summary>
    public static void Block(this MeshBuilder builder, Vector3 center, Vector3 size)
    {
        var (low, high) = (center - size / 2f, center + size / 2f);
        Walls(builder, low, high);
        builder.Face(new(low.X, high.Y, low.Z), new(low.X, high.Y, high.Z), new(high.X, high.Y, high.Z), new(high.X, high.Y, low.Z));
    }

    /// <summary>Adds the four sides of a box, without top and bottom.</summary>
    /// <param name="repeats">How often the texture repeats along x, y and z.</param>
    public static void Walls(this MeshBuilder builder, Vector3 low, Vector3 high, Vector3? repeats = null)
    {
        var tiling = repeats ?? Vector3.One;
        Vector3 a = low;
        Vector3 b = new(high.X, low.Y, low.Z);
        Vector3 c = new(high.X, low.Y, high.Z);
        Vector3 d = new(low.X, low.Y, high.Z);
        Vector3 up = new(0f, high.Y - low.Y, 0f);
        builder.Panel(a, a + up, b + up, b, Vector2.Zero, new(tiling.X, tiling.Y));
        builder.Panel(b, b + up, c + up, c, Vector2.Zero, new(tiling.Z, tiling.Y));
        builder.Panel(c, c + up, d + up, d, Vector2.Zero, new(tiling.X, tiling.Y));
        builder.Panel(d, d + up, a + up, a, Vector2.Zero, new(tiling.Z, tiling.Y));
    }

    /// <summary>Adds a flat panel that shows part of the texture. Its corners go clockwise from the lower left.</summary>
    public static void Panel(this MeshBuilder builder, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector2 topLeft, Vector2 bottomRight)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var first = builder.Vertex(a, normal, new(topLeft.X, bottomRight.Y));
        builder.Vertex(b, normal, topLeft);
        builder.Vertex(c, normal, new(bottomRight.X, topLeft.Y));
        builder.Vertex(d, normal, bottomRight);
        builder.Quad(first, first + 1, first + 2, first + 3);
    }

    public static void Panel(this MeshBuilder builder, AtlasTile picture, Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
        builder.Panel(a, b, c, d, picture.At(0f, 0f), picture.At(1f, 1f));

    /// <summary>Adds an upright panel that faces −z. Its back is invisible.</summary>
    public static void Front(this MeshBuilder builder, Vector3 center, float width, float height)
    {
        var (x, y) = (new Vector3(width / 2f, 0f, 0f), new Vector3(0f, height / 2f, 0f));
        builder.Face(center - x - y, center - x + y, center + x + y, center + x - y);
    }

    /// <summary>Adds an upright panel that faces along the x axis.</summary>
    /// <param name="toward">1 to face x, −1 to face −x.</param>
    public static void Side(this MeshBuilder builder, Vector3 center, float toward, float width, float height)
    {
        var (z, y) = (new Vector3(0f, 0f, toward * width / 2f), new Vector3(0f, height / 2f, 0f));
        builder.Face(center - z - y, center - z + y, center + z + y, center + z - y);
    }

    /// <summary>Adds an upright panel that faces z.</summary>
    public static void Back(this MeshBuilder builder, Vector3 center, float width, float height)
    {
        var (x, y) = (new Vector3(width / 2f, 0f, 0f), new Vector3(0f, height / 2f, 0f));
        builder.Face(center + x - y, center + x + y, center - x + y, center - x - y);
    }

    /// <summary>Adds a thin bar, open at both ends. It has three sides, but its normals make it look round.</summary>
    public static void Rod(this MeshBuilder builder, Vector3 from, Vector3 to, float radius, float radiusAtEnd)
    {
        const int sides = 3;
        var along = Vector3.Normalize(to - from);
        var across = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var other = Vector3.Cross(along, across);
        var first = 0;
        for (var side = 0; side <= sides; side++)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            var normal = across * cos + other * sin;
            var low = builder.Vertex(from + normal * radius, normal);
            builder.Vertex(to + normal * radiusAtEnd, normal);
            if (side == 0)
                first = low;
        }
        for (var side = 0; side < sides; side++)
            builder.Quad(first + side * 2, first + side * 2 + 2, first + side * 2 + 3, first + side * 2 + 1);
    }
}
