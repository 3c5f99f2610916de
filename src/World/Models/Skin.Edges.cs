using System.Numerics;

namespace ZarnWorld;

public sealed partial class Skin
{
    /// <summary>
    /// Returns the open edges of the chosen triangles, in their winding direction. Edges on the mirror plane don't count.
    /// </summary>
    public List<(int From, int To)> OpenEdges(Predicate<SkinTriangle> where)
    {
        var edges = new HashSet<(int, int)>();
        foreach (var t in Triangles)
        {
            if (!where(t))
                continue;
            edges.Add((t.A, t.B));
            edges.Add((t.B, t.C));
            edges.Add((t.C, t.A));
        }
        var open = new List<(int From, int To)>();
        foreach (var (from, to) in edges)
            if (!edges.Contains((to, from)) && !(IsOnMirror(from) && IsOnMirror(to)))
                open.Add((from, to));
        return open;
    }

    bool IsOnMirror(int vertex) => MathF.Abs(Vertices[vertex].Position.X) < 1e-5f;

    /// <summary>
    /// Extends the edges to where <paramref name="move"/> puts them, and returns the new outer edges. The strip has its own normals, so the
    /// old edge stays crisp.
    /// </summary>
    public List<(int From, int To)> Extrude(List<(int From, int To)> edges, Func<SkinVertex, Vector3> move, SkinTriangle like)
    {
        var near = new Dictionary<int, int>();
        var far = new Dictionary<int, int>();
        var firstTriangle = Triangles.Count;
        var firstVertex = Vertices.Count;
        var result = new List<(int, int)>(edges.Count);
        foreach (var (from, to) in edges)
        {
            var (a, b) = (Copy(from), Copy(to));
            var (farA, farB) = (Far(from), Far(to));
            Quad(b, a, farA, farB, like);
            result.Add((farA, farB));
        }
        SmoothFrom(firstVertex, firstTriangle);
        return result;

        int Copy(int vertex)
        {
            if (near.TryGetValue(vertex, out var copy))
                return copy;
            return near[vertex] = Add(Vertices[vertex].Position, Vertices[vertex].Chart);
        }

        int Far(int vertex)
        {
            if (far.TryGetValue(vertex, out var copy))
                return copy;
            return far[vertex] = Add(move(Vertices[vertex]), Vertices[vertex].Chart);
        }
    }

    /// <summary>Connects two lists of edges that correspond one to one, to close what <see cref="Extrude"/> has extended.</summary>
    public void Bridge(List<(int From, int To)> edges, List<(int From, int To)> others, SkinTriangle like)
    {
        var copies = new Dictionary<int, int>();
        var (firstVertex, firstTriangle) = (Vertices.Count, Triangles.Count);
        for (var i = 0; i < edges.Count; i++)
            Quad(Copy(edges[i].To), Copy(edges[i].From), Copy(others[i].From), Copy(others[i].To), like);
        SmoothFrom(firstVertex, firstTriangle);

        int Copy(int vertex)
        {
            if (copies.TryGetValue(vertex, out var copy))
                return copy;
            return copies[vertex] = Add(Vertices[vertex].Position, Vertices[vertex].Chart);
        }
    }

    void SmoothFrom(int firstVertex, int firstTriangle)
    {
        var sums = new Vector3[Vertices.Count - firstVertex];
        for (var i = firstTriangle; i < Triangles.Count; i++)
        {
            var t = Triangles[i];
            var normal = Vector3.Cross(Vertices[t.B].Position - Vertices[t.A].Position, Vertices[t.C].Position - Vertices[t.A].Position);
            sums[t.A - firstVertex] += normal;
            sums[t.B - firstVertex] += normal;
            sums[t.C - firstVertex] += normal;
        }
        for (var i = 0; i < sums.Length; i++)
            if (sums[i] != Vector3.Zero)
                Vertices[firstVertex + i] = Vertices[firstVertex + i] with { Normal = Vector3.Normalize(sums[i]) };
    }

    /// <summary>Moves an area of the surface by an offset and closes the step around it, for grilles, lamps and plates.</summary>
    public void Sink(Predicate<SkinTriangle> where, Vector3 by, SkinTriangle wall)
    {
        var edges = OpenEdges(where);
        var moved = new Dictionary<int, int>();
        for (var i = 0; i < Triangles.Count; i++)
        {
            var t = Triangles[i];
            if (where(t))
                Triangles[i] = t with { A = Moved(t.A), B = Moved(t.B), C = Moved(t.C) };
        }
        Extrude([.. edges.Select(e => (e.To, e.From))], v => v.Position + by, wall);

        int Moved(int vertex)
        {
            if (moved.TryGetValue(vertex, out var copy))
                return copy;
            var v = Vertices[vertex];
            Vertices.Add(v with { Position = v.Position + by });
            return moved[vertex] = Vertices.Count - 1;
        }
    }

    /// <summary>Adds the back of an area, offset against its normals by the thickness.</summary>
    public void AddLining(Predicate<SkinTriangle> where, float thickness, Func<SkinTriangle, SkinTriangle> change)
    {
        var back = new Dictionary<int, int>();
        var count = Triangles.Count;
        for (var i = 0; i < count; i++)
        {
            var t = Triangles[i];
            if (!where(t))
                continue;
            var lining = t with { A = Back(t.A), B = Back(t.C), C = Back(t.B) };
            // Where the surface curves more tightly than the thickness allows, the lining would turn inside out.
            if (!IsFlipped(lining))
                Triangles.Add(change(lining));
        }

        int Back(int vertex)
        {
            if (back.TryGetValue(vertex, out var copy))
                return copy;
            var v = Vertices[vertex];
            var inward = IsOnMirror(vertex) ? v.Normal with { X = 0f } : v.Normal;
            Vertices.Add(v with { Position = v.Position - inward * thickness, Normal = -v.Normal });
            return back[vertex] = Vertices.Count - 1;
        }
    }

    /// <summary>
    /// Adds the chosen triangles to a mesh, each in the slot of its finish. With <paramref name="mirrored"/>, they are flipped to the other
    /// side of the car.
    /// </summary>
    public void AddTo(
        MeshBuilder builder,
        Predicate<SkinTriangle> where,
        Func<byte, string> slotOf,
        bool mirrored,
        Vector3 origin = default
    )
    {
        var (plain, shaded) = (new int[Vertices.Count], new int[Vertices.Count]);
        Array.Fill(plain, -1);
        Array.Fill(shaded, -1);
        var (color, indices) = (builder.Color, plain);
        foreach (var group in Triangles.Where(t => where(t)).GroupBy(t => t.Finish).OrderBy(g => g.Key))
        {
            builder.Slot(slotOf(group.Key));
            indices = (Finish)group.Key == Finish.GapSide ? shaded : plain;
            foreach (var t in group)
            {
                if (mirrored)
                    builder.Triangle(Index(t.A), Index(t.C), Index(t.B));
                else
                    builder.Triangle(Index(t.A), Index(t.B), Index(t.C));
            }
        }

        int Index(int vertex)
        {
            if (indices[vertex] >= 0)
                return indices[vertex];
            var v = Vertices[vertex];
            var side = new Vector3(mirrored ? -1f : 1f, 1f, 1f);
            builder.Color = indices == shaded ? color * (1f - v.Shade) : color;
            indices[vertex] = builder.Vertex(v.Position * side - origin, v.Normal * side, v.Chart);
            builder.Color = color;
            return indices[vertex];
        }
    }
}
