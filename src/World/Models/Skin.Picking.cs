using System.Numerics;

namespace ZarnWorld;

public sealed partial class Skin
{
    /// <summary>Returns where a ray first hits the outside of the surface, for placing parts on it.</summary>
    public SkinVertex? Hit(Vector3 origin, Vector3 direction)
    {
        SkinVertex? nearest = null;
        var best = float.MaxValue;
        foreach (var t in Triangles)
        {
            var (a, b, c) = (Vertices[t.A], Vertices[t.B], Vertices[t.C]);
            var (ab, ac) = (b.Position - a.Position, c.Position - a.Position);
            var normal = Vector3.Cross(ab, ac);
            var slope = Vector3.Dot(normal, direction);
            if (slope >= 0f)
                continue;
            var distance = Vector3.Dot(normal, a.Position - origin) / slope;
            if (distance < 0f || distance >= best)
                continue;
            var across = Vector3.Cross(direction, origin - a.Position) / -slope;
            // Accept hits slightly beyond the edges, so that no ray passes between two triangles.
            var (u, v) = (-Vector3.Dot(ac, across), Vector3.Dot(ab, across));
            if (u < -1e-4f || v < -1e-4f || u + v > 1.0001f)
                continue;
            best = distance;
            nearest = new(origin + direction * distance, Vector3.Normalize(a.Normal * (1f - u - v) + b.Normal * u + c.Normal * v), default);
        }
        return nearest;
    }

    /// <summary>Returns a copy of the chosen triangles with only the vertices they need.</summary>
    public Skin Extract(Predicate<SkinTriangle> where)
    {
        var result = new Skin();
        var moved = new Dictionary<int, int>();
        foreach (var t in Triangles)
            if (where(t))
                result.Triangles.Add(t with { A = Moved(t.A), B = Moved(t.B), C = Moved(t.C) });
        return result;

        int Moved(int vertex)
        {
            if (moved.TryGetValue(vertex, out var copy))
                return copy;
            result.Vertices.Add(Vertices[vertex]);
            return moved[vertex] = result.Vertices.Count - 1;
        }
    }

    public void Append(Skin other)
    {
        var first = Vertices.Count;
        Vertices.AddRange(other.Vertices);
        foreach (var t in other.Triangles)
            Triangles.Add(t with { A = t.A + first, B = t.B + first, C = t.C + first });
    }

    /// <summary>Gives a triangle its own vertices, so that it's shaded flat.</summary>
    public void Flatten(int triangle)
    {
        var t = Triangles[triangle];
        var (a, b, c) = (Vertices[t.A], Vertices[t.B], Vertices[t.C]);
        var normal = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
        if (normal.LengthSquared() < 1e-14f)
            return;
        normal = Vector3.Normalize(normal);
        foreach (var vertex in (ReadOnlySpan<SkinVertex>)[a, b, c])
            Vertices.Add(vertex with { Normal = normal });
        Triangles[triangle] = t with { A = Vertices.Count - 3, B = Vertices.Count - 2, C = Vertices.Count - 1 };
    }

    /// <summary>Merges vertices at nearly the same position, even across a crisp edge. They get the normal of the first one.</summary>
    public void Weld(float within)
    {
        var cells = new Dictionary<(int, int, int), int>();
        var joined = new int[Vertices.Count];
        for (var i = 0; i < joined.Length; i++)
        {
            var at = Vertices[i].Position / within;
            var cell = ((int)MathF.Round(at.X), (int)MathF.Round(at.Y), (int)MathF.Round(at.Z));
            joined[i] = cells.TryAdd(cell, i) ? i : cells[cell];
        }
        for (var i = 0; i < Triangles.Count; i++)
        {
            var t = Triangles[i];
            Triangles[i] = t with { A = joined[t.A], B = joined[t.B], C = joined[t.C] };
        }
        Triangles.RemoveAll(t => t.A == t.B || t.B == t.C || t.C == t.A);
    }
}
