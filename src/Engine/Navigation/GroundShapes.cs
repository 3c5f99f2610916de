using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The geometry from which walkable ground is built: surfaces, whose triangles are clockwise from above, and solids. Everything is in world
/// space.
/// </summary>
public sealed class GroundShapes
{
    /// <summary>Three per triangle.</summary>
    internal readonly List<Vector3> Corners = [];

    /// <summary>Ranges of corners whose triangles enclose a solid.</summary>
    internal readonly List<(int Start, int End)> Solids = [];

    static readonly int[] BoxCorners =
    [
        0,
        2,
        1,
        1,
        2,
        3,
        4,
        5,
        6,
        5,
        7,
        6,
        0,
        1,
        4,
        1,
        5,
        4,
        2,
        6,
        3,
        3,
        6,
        7,
        0,
        4,
        2,
        2,
        4,
        6,
        1,
        3,
        5,
        3,
        7,
        5,
    ];

    /// <summary>The area being built. Shapes outside of it are ignored.</summary>
    public Bounds Area { get; private set; }

    public void AddTriangle(Vector3 a, Vector3 b, Vector3 c)
    {
        var box = Bounds.FromMinMax(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        if (!box.Intersects(Area))
            return;
        Corners.Add(a);
        Corners.Add(b);
        Corners.Add(c);
    }

    /// <summary>Adds a solid box around the origin of <paramref name="pose"/>. Its top can be walked on, its inside can't.</summary>
    public void AddBox(Vector3 size, in Matrix4x4 pose)
    {
        if (!new Bounds(default, size).Transformed(pose).Intersects(Area))
            return;
        Span<Vector3> corners = stackalloc Vector3[8];
        for (var i = 0; i < 8; i++)
            corners[i] = Vector3.Transform(CornerOfBox(i) * size, pose);
        AddBox(corners);
    }

    /// <summary>Returns a corner of a box of size 1 around the origin.</summary>
    internal static Vector3 CornerOfBox(int index) => new((index & 1) - 0.5f, ((index >> 2) & 1) - 0.5f, ((index >> 1) & 1) - 0.5f);

    internal void AddBox(ReadOnlySpan<Vector3> corners)
    {
        var start = Corners.Count;
        foreach (var corner in BoxCorners)
            Corners.Add(corners[corner]);
        Solids.Add((start, Corners.Count));
    }

    internal void Begin(Bounds area)
    {
        Area = area;
        Corners.Clear();
        Solids.Clear();
    }

    /// <summary>Adds triangles that enclose a solid.</summary>
    internal void AddSolid(IEnumerable<(Vector3 A, Vector3 B, Vector3 C)> triangles)
    {
        var start = Corners.Count;
        foreach (var (a, b, c) in triangles)
            Corners.AddRange([a, b, c]);
        Solids.Add((start, Corners.Count));
    }
}
