using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Collects triangles in named material slots and builds a mesh from them. Shapes are given in meters, relative to <see cref="Place"/>. A
/// triangle's visible side is the one that (b − a) × (c − a) points to.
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

    /// <summary>Transform of the shapes that follow. It must not mirror or scale unevenly.</summary>
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    /// <summary>Color of the vertices that follow, multiplied by the material's color.</summary>
    public Color Color
    {
        get => color;
        set
        {
            color = value;
            isTinted |= value != Color.White;
        }
    }

    /// <summary>
    /// Texture coordinates for all vertices added from now on, so that they show a single point of the texture. Null to use each vertex's
    /// own.
    /// </summary>
    public Vector2? TexturePoint { get; set; }

    public int TriangleCount => slots.Sum(s => s.Count) / 3;

    /// <summary>Selects the material slot of the triangles that follow.</summary>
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

    /// <summary>Adds a triangle unless it has no area.</summary>
    public void Triangle(int a, int b, int c)
    {
        if (a == b || b == c || c == a || Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]).LengthSquared() < MinArea)
            return;
        current.Add(a);
        current.Add(b);
        current.Add(c);
    }

    /// <summary>Square of twice the area, in m⁴, below which a triangle is dropped. It corresponds to 0.1 mm².</summary>
    const float MinArea = 4e-14f;

    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>Returns the mesh and the names of its slots, in order. Slots without triangles are left out.</summary>
    public (Mesh Mesh, string[] Slots) Build(string name)
    {
        var used = Enumerable.Range(0, slots.Count).Where(i => slots[i].Count > 0).ToArray();
        var mesh = new Mesh
        {
            Name = name,
            Vertices = [.. vertices],
            Normals = [.. normals],
            TextureCoordinates = [.. texturePoints],
            Colors = isTinted ? [.. colors] : [],
            Submeshes = [.. used.Select(i => slots[i].ToArray())],
        };
        mesh.Changed();
        return (mesh, [.. used.Select(i => slotNames[i])]);
    }
}
