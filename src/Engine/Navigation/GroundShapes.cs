using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// What a piece of walkable ground is worked out from: surfaces, seen from above clockwise, and solid boxes. Everything is in the
/// world's frame.
/// </summary>
public sealed class GroundShapes
{
    /// <summary>Three a triangle.</summary>
    internal readonly List<Vector3> Corners = [];

    /// <summary>Runs of corners that close around something solid.</summary>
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

    /// <summary>Only what lies in it matters.</summary>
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

    /// <summary>A solid box around the place's origin: its top can be walked on, its inside can't.</summary>
    public void AddBox(Vector3 size, in Matrix4x4 place)
    {
        if (!new Bounds(default, size).Transformed(place).Intersects(Area))
            return;
        Span<Vector3> corners = stackalloc Vector3[8];
        for (var i = 0; i < 8; i++)
            corners[i] = Vector3.Transform(CornerOfBox(i) * size, place);
        AddBox(corners);
    }

    /// <summary>A corner of a box of size 1 around the origin.</summary>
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

    /// <summary>What is added inside this call closes around something solid.</summary>
    internal void AddSolid(IEnumerable<(Vector3 A, Vector3 B, Vector3 C)> triangles)
    {
        var start = Corners.Count;
        foreach (var (a, b, c) in triangles)
            Corners.AddRange([a, b, c]);
        Solids.Add((start, Corners.Count));
    }
}
