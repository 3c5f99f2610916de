using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Collects triangles under named material slots and makes one mesh of them. Shapes are given in metres under
/// <see cref="Place"/>; seen from outside, corners run so that (b - a) × (c - a) points outwards.
/// </summary>
public sealed partial class MeshBuilder
{
    readonly List<Vector3> vertices = [];
    readonly List<Vector3> normals = [];
    readonly List<Vector2> texturePoints = [];
    readonly List<Color> colors = [];
    readonly List<string> slotNames = [];
    readonly List<List<int>> slots = [];
    List<int> current = null!;
    Color color = Color.White;
    bool isTinted;

    public MeshBuilder(string slot = "Default") => Slot(slot);

    /// <summary>Turned and moved, never scaled unevenly or mirrored.</summary>
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    /// <summary>The colour of the vertices that follow; multiplies the material's.</summary>
    public Color Color
    {
        get => color;
        set
        {
            color = value;
            isTinted |= value != Color.White;
        }
    }

    /// <summary>The one place in the picture that the vertices which follow have: for surfaces without a picture.</summary>
    public Vector2? TexturePoint { get; set; }

    public int TriangleCount => slots.Sum(s => s.Count) / 3;

    /// <summary>What follows belongs to this slot.</summary>
    public MeshBuilder Slot(string name)
    {
        var index = slotNames.IndexOf(name);
        if (index < 0)
        {
            index = slotNames.Count;
            slotNames.Add(name);
            slots.Add([]);
        }
        current = slots[index];
        return this;
    }

    public int Vertex(Vector3 position, Vector3 normal, Vector2 texturePoint = default)
    {
        vertices.Add(Vector3.Transform(position, Place));
        normals.Add(Vector3.TransformNormal(normal, Place));
        texturePoints.Add(TexturePoint ?? texturePoint);
        colors.Add(color);
        return vertices.Count - 1;
    }

    /// <summary>Leaves out what has no area.</summary>
    public void Triangle(int a, int b, int c)
    {
        if (
            a == b
            || b == c
            || c == a
            || Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]).LengthSquared() < SmallestArea
        )
            return;
        current.Add(a);
        current.Add(b);
        current.Add(c);
    }

    /// <summary>Square of twice the area, m⁴: a triangle of a tenth of a square millimetre.</summary>
    const float SmallestArea = 4e-14f;

    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>The mesh and the names of its slots in order; slots without triangles are left out.</summary>
    public (Mesh Mesh, string[] Slots) Build(string name)
    {
        var used = Enumerable.Range(0, slots.Count).Where(i => slots[i].Count > 0).ToArray();
        var mesh = new Mesh
        {
            Name = name,
            Vertices = [.. vertices],
            Normals = [.. normals],
            TexturePoints = [.. texturePoints],
            Colors = isTinted ? [.. colors] : [],
            Submeshes = [.. used.Select(i => slots[i].ToArray())],
        };
        mesh.Changed();
        return (mesh, [.. used.Select(i => slotNames[i])]);
    }
}
