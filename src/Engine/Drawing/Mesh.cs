using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Triangles with one material slot for each submesh. Seen from outside, a triangle's vertices run clockwise in this left-handed system:
/// (b - a) × (c - a) points outward. Call <see cref="Changed"/> after writing to the arrays.
/// </summary>
public sealed class Mesh : EngineObject
{
    /// <summary>Approximate size of the <see cref="PassableAreas"/>, in meters.</summary>
    const float AreaSize = 3f;

    public Vector3[] Vertices { get; set; } = [];

    /// <summary>One for each vertex, or none.</summary>
    public Vector3[] Normals { get; set; } = [];

    /// <summary>Texture coordinates, 0 to 1 from the top left. One for each vertex, or none.</summary>
    public Vector2[] TextureCoordinates { get; set; } = [];

    /// <summary>Multipliers for the material's color. One for each vertex, or none.</summary>
    public Color[] Colors { get; set; } = [];

    /// <summary>
    /// Whether each vertex belongs to something that a camera can get into, such as leaves. It fades out right in front of the camera. One
    /// for each vertex, or none if the whole mesh is solid. Null, the default, also means solid.
    /// </summary>
    public bool[]? Passable
    {
        get;
        set
        {
            field = value;
            PassableAreas = FindPassableAreas();
        }
    }

    /// <summary>Boxes that contain all passable triangles. They are small, so that few cameras count as close to one.</summary>
    public Bounds[] PassableAreas { get; internal set; } = [];

    public bool IsPassable(int vertex) => Passable is { } all && vertex < all.Length && all[vertex];

    /// <summary>Three indices for each triangle, by material slot.</summary>
    public int[][] Submeshes { get; set; } = [];

    /// <summary>Binds the mesh to bones. Null for a rigid mesh.</summary>
    public MeshSkin? Skin { get; set; }

    /// <summary>Vertices moved by bones. They are drawn in place of the original vertices and normals.</summary>
    internal PosedVertex[]? Posed { get; init; }

    public ReadOnlySpan<PosedVertex> PosedVertices => Posed;

    /// <summary>Increases with each new pose. Only the posed vertices are then sent to the graphics card.</summary>
    public int PoseVersion { get; internal set; }

    public Bounds Bounds { get; private set; }

    /// <summary>Increases with each change, which tells the window to upload the mesh again.</summary>
    public int Version { get; private set; }

    /// <summary>The window's copy on the graphics card, which is disposed with the mesh.</summary>
    public IDisposable? Uploaded { get; set; }

    public int TriangleCount => Submeshes.Sum(s => s.Length) / 3;

    Bounds[] FindPassableAreas()
    {
        Dictionary<(int, int, int), Bounds> areas = [];
        foreach (var corners in Submeshes)
            for (var i = 0; i + 2 < corners.Length; i += 3)
            {
                var triangle = corners.AsSpan(i, 3);
                if (!IsPassable(triangle[0]) && !IsPassable(triangle[1]) && !IsPassable(triangle[2]))
                    continue;
                var first = Vertices[triangle[0]];
                var cell = (CellOf(first.X), CellOf(first.Y), CellOf(first.Z));
                var area = areas.GetValueOrDefault(cell, new(first, default));
                foreach (var corner in triangle)
                    area.Encapsulate(Vertices[corner]);
                areas[cell] = area;
            }
        return [.. areas.Values];

        static int CellOf(float position) => (int)MathF.Floor(position / AreaSize);
    }

    public void Changed()
    {
        Version++;
        if (Vertices.Length == 0)
        {
            Bounds = default;
            return;
        }
        var (min, max) = (Vertices[0], Vertices[0]);
        foreach (var v in Vertices)
        {
            min = Vector3.Min(min, v);
            max = Vector3.Max(max, v);
        }
        Bounds = Bounds.FromMinMax(min, max);
    }

    internal override void Release()
    {
        Uploaded?.Dispose();
        Uploaded = null;
    }

    /// <summary>Returns the triangles of a strip whose vertices alternate between its left and right edge.</summary>
    public static int[] StripTriangles(int rungs)
    {
        var corners = new int[6 * Math.Max(rungs - 1, 0)];
        for (var i = 0; i < rungs - 1; i++)
            ((ReadOnlySpan<int>)[2 * i, 2 * i + 2, 2 * i + 1, 2 * i + 2, 2 * i + 3, 2 * i + 1]).CopyTo(corners.AsSpan(6 * i));
        return corners;
    }

    /// <summary>Calculates smooth normals, weighted by area.</summary>
    public void RecalculateNormals()
    {
        var normals = new Vector3[Vertices.Length];
        foreach (var indices in Submeshes)
            for (var i = 0; i + 2 < indices.Length; i += 3)
            {
                var (a, b, c) = (indices[i], indices[i + 1], indices[i + 2]);
                var normal = Vector3.Cross(Vertices[b] - Vertices[a], Vertices[c] - Vertices[a]);
                normals[a] += normal;
                normals[b] += normal;
                normals[c] += normal;
            }
        for (var i = 0; i < normals.Length; i++)
            normals[i] = normals[i] == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(normals[i]);
        Normals = normals;
    }
}
