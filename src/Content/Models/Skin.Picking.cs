using System.Numerics;

namespace ZarnContent;

public sealed partial class Skin
{
    /// <summary>Where a ray meets the surface first from its outer side: for setting things onto it.</summary>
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
            if (slope >= 0f) continue;
            var distance = Vector3.Dot(normal, a.Position - origin) / slope;
            if (distance < 0f || distance >= best) continue;
            var across = Vector3.Cross(direction, origin - a.Position) / -slope;
            // A little beyond the edges counts, so that no ray slips through between two triangles.
            var (u, v) = (-Vector3.Dot(ac, across), Vector3.Dot(ab, across));
            if (u < -1e-4f || v < -1e-4f || u + v > 1.0001f) continue;
            best = distance;
            nearest = new(origin + direction * distance, Vector3.Normalize(a.Normal * (1f - u - v) + b.Normal * u + c.Normal * v), default);
        }
        return nearest;
    }

    /// <summary>A copy of the chosen triangles with only the corners they need.</summary>
    public Skin Extract(Predicate<SkinTriangle> where)
    {
        var result = new Skin();
        var moved = new Dictionary<int, int>();
        foreach (var t in Triangles)
            if (where(t)) result.Triangles.Add(t with { A = Moved(t.A), B = Moved(t.B), C = Moved(t.C) });
        return result;

        int Moved(int vertex)
        {
            if (moved.TryGetValue(vertex, out var copy)) return copy;
            result.Vertices.Add(Vertices[vertex]);
            return moved[vertex] = result.Vertices.Count - 1;
        }
    }
}
