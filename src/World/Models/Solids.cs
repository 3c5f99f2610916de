using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Builds a mesh out of simple solids. <see cref="Paint"/> and <see cref="UseSlot"/> set the color and the material slot of the solids that
/// follow.
/// </summary>
public sealed class Solids
{
    readonly List<Vector3> vertices = [];
    readonly List<Vector3> normals = [];
    readonly List<Vector2> texturePoints = [];
    readonly List<Color> colors = [];
    readonly List<List<int>> slots =
    [
        [],
    ];
    int slot;
    Color paint = Color.White;

    public Solids Paint(Color color)
    {
        paint = color;
        return this;
    }

    public Solids UseSlot(int materialSlot)
    {
        while (slots.Count <= materialSlot)
            slots.Add([]);
        slot = materialSlot;
        return this;
    }

    /// <summary>Adds a quad. Its vertices run clockwise as seen from outside, starting at the lower left of the texture.</summary>
    public Solids Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float repeat = 1f)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var first = vertices.Count;
        Add(a, normal, new(0f, repeat));
        Add(b, normal, new(0f, 0f));
        Add(c, normal, new(repeat, 0f));
        Add(d, normal, new(repeat, repeat));
        slots[slot].AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        return this;
    }

    public Solids Box(Vector3 center, Vector3 size)
    {
        var h = size / 2f;
        Vector3 P(int x, int y, int z) => center + h * new Vector3(x, y, z);
        Quad(P(-1, -1, -1), P(-1, 1, -1), P(1, 1, -1), P(1, -1, -1));
        Quad(P(1, -1, 1), P(1, 1, 1), P(-1, 1, 1), P(-1, -1, 1));
        Quad(P(-1, -1, 1), P(-1, 1, 1), P(-1, 1, -1), P(-1, -1, -1));
        Quad(P(1, -1, -1), P(1, 1, -1), P(1, 1, 1), P(1, -1, 1));
        Quad(P(-1, 1, -1), P(-1, 1, 1), P(1, 1, 1), P(1, 1, -1));
        return Quad(P(-1, -1, 1), P(-1, -1, -1), P(1, -1, -1), P(1, -1, 1));
    }

    /// <summary>Adds a horizontal floor that faces up, with a repeating texture.</summary>
    public Solids Floor(Vector3 center, float width, float length, float repeat = 1f)
    {
        var (x, z) = (new Vector3(width / 2f, 0f, 0f), new Vector3(0f, 0f, length / 2f));
        return Quad(center - x - z, center - x + z, center + x + z, center + x - z, repeat);
    }

    /// <summary>Adds an upright cylinder, or a cone if the top radius is 0.</summary>
    public Solids Cylinder(Vector3 bottomCenter, float radius, float height, int sides = 16, float? topRadius = null)
    {
        var top = topRadius ?? radius;
        var first = vertices.Count;
        for (var end = 1; end >= 0; end--)
        for (var side = 0; side <= sides; side++)
        {
            var (z, x) = MathF.SinCos(MathF.Tau * side / sides);
            var normal = Vector3.Normalize(new(x * height, radius - top, z * height));
            Add(
                bottomCenter + new Vector3(x * (end == 1 ? top : radius), end * height, z * (end == 1 ? top : radius)),
                normal,
                new((float)side / sides, 1f - end)
            );
        }
        for (var a = first; a < first + sides; a++)
        {
            var below = a + sides + 1;
            slots[slot].AddRange([a, a + 1, below, below, a + 1, below + 1]);
        }
        Lid(bottomCenter + new Vector3(0f, height, 0f), top, 1f, sides);
        Lid(bottomCenter, radius, -1f, sides);
        return this;
    }

    public Mesh Build(string name = "Mesh")
    {
        var mesh = new Mesh
        {
            Name = name,
            Vertices = [.. vertices],
            Normals = [.. normals],
            TextureCoordinates = [.. texturePoints],
            Colors = [.. colors],
            Submeshes = [.. slots.Select(s => s.ToArray())],
        };
        mesh.Changed();
        return mesh;
    }

    void Lid(Vector3 center, float radius, float up, int sides)
    {
        if (radius <= 0f)
            return;
        var first = vertices.Count;
        Add(center, new(0f, up, 0f), new(0.5f, 0.5f));
        for (var side = 0; side <= sides; side++)
        {
            var (z, x) = MathF.SinCos(-up * MathF.Tau * side / sides);
            Add(center + new Vector3(x, 0f, z) * radius, new(0f, up, 0f), new(x * 0.5f + 0.5f, z * 0.5f + 0.5f));
            if (side > 0)
                slots[slot].AddRange([first, first + side, first + side + 1]);
        }
    }

    void Add(Vector3 position, Vector3 normal, Vector2 texturePoint)
    {
        vertices.Add(position);
        normals.Add(normal);
        texturePoints.Add(texturePoint);
        colors.Add(paint);
    }
}
