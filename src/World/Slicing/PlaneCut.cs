using System.Numerics;

namespace ZarnWorld;

/// <summary>Cuts a closed mesh along a plane into two closed meshes. The cut surface is a submesh of its own, after all others.</summary>
public static class PlaneCut
{
    /// <summary>Tolerance for points on the plane, in meters.</summary>
    const float OnPlane = 1e-4f;

    /// <summary>Returns null if the plane misses the mesh.</summary>
    public static (Mesh Above, Mesh Below)? Cut(Mesh mesh, Vector3 point, Vector3 normal)
    {
        normal = Vector3.Normalize(normal);
        var heights = Array.ConvertAll(mesh.Vertices, corner => Vector3.Dot(corner - point, normal));
        if (!heights.Any(static height => height > OnPlane) || !heights.Any(static height => height < -OnPlane))
            return null;
        var (above, below) = (new Half(mesh), new Half(mesh));
        List<(Vector3 From, Vector3 To)> edges = [];
        for (var slot = 0; slot < mesh.Submeshes.Length; slot++)
        for (var i = 0; i + 2 < mesh.Submeshes[slot].Length; i += 3)
        {
            ReadOnlySpan<int> corners = mesh.Submeshes[slot].AsSpan(i, 3);
            above.Add(slot, corners, heights, 1f, edges);
            below.Add(slot, corners, heights, -1f, null);
        }
        foreach (var (a, b, c) in FillCut(edges, normal))
        {
            below.AddCutTriangle(a, b, c, normal);
            above.AddCutTriangle(a, c, b, -normal);
        }
        return (above.Build($"{mesh.Name}, above"), below.Build($"{mesh.Name}, below"));
    }

    /// <summary>
    /// Fills each outline of the cut with triangles around its center. This suffices for breakable objects, which have no hollows.
    /// </summary>
    static IEnumerable<(Vector3 A, Vector3 B, Vector3 C)> FillCut(List<(Vector3 From, Vector3 To)> edges, Vector3 normal)
    {
        while (edges.Count > 0)
        {
            List<Vector3> outline = [edges[^1].From, edges[^1].To];
            edges.RemoveAt(edges.Count - 1);
            for (
                int next;
                (next = edges.FindIndex(edge => Vector3.DistanceSquared(edge.From, outline[^1]) < OnPlane * OnPlane * 4f)) >= 0;

            )
            {
                outline.Add(edges[next].To);
                edges.RemoveAt(next);
            }
            if (outline.Count < 3)
                continue;
            var middle = outline.Aggregate(Vector3.Zero, static (sum, corner) => sum + corner) / outline.Count;
            for (var i = 0; i < outline.Count; i++)
            {
                var (a, b) = (outline[i], outline[(i + 1) % outline.Count]);
                yield return Vector3.Dot(Vector3.Cross(a - middle, b - middle), normal) > 0f ? (middle, a, b) : (middle, b, a);
            }
        }
    }

    /// <summary>The part of the mesh on one side of the plane.</summary>
    sealed class Half(Mesh source)
    {
        readonly List<Vector3> corners = [];
        readonly List<Vector3> normals = [];
        readonly List<Vector2> texturePoints = [];
        readonly List<Color> colors = [];
        readonly List<int>[] slots = [.. Enumerable.Range(0, source.Submeshes.Length + 1).Select(static _ => new List<int>())];

        /// <param name="sign">1 above the plane, −1 below it.</param>
        /// <param name="edges">Receives the edges of the cut. As seen from above, the solid is on their right.</param>
        public void Add(int slot, ReadOnlySpan<int> triangle, float[] heights, float sign, List<(Vector3, Vector3)>? edges)
        {
            Span<int> kept = stackalloc int[4];
            var count = 0;
            Vector3? leaves = null;
            Vector3? enters = null;
            for (var i = 0; i < 3; i++)
            {
                var (a, b) = (triangle[i], triangle[(i + 1) % 3]);
                var (from, to) = (heights[a] * sign, heights[b] * sign);
                if (from >= 0f)
                    kept[count++] = Copy(a, a, 0f);
                if (from >= 0f == to >= 0f)
                    continue;
                var cut = kept[count++] = Copy(a, b, from / (from - to));
                if (from >= 0f)
                    leaves = corners[cut];
                else
                    enters = corners[cut];
            }
            for (var i = 2; i < count; i++)
                slots[slot].AddRange([kept[0], kept[i - 1], kept[i]]);
            if (leaves is { } start && enters is { } end)
                edges?.Add((start, end));
        }

        int Copy(int a, int b, float share)
        {
            corners.Add(Vector3.Lerp(source.Vertices[a], source.Vertices[b], share));
            if (source.Normals.Length > 0)
                normals.Add(Vector3.Normalize(Vector3.Lerp(source.Normals[a], source.Normals[b], share)));
            if (source.TextureCoordinates.Length > 0)
                texturePoints.Add(Vector2.Lerp(source.TextureCoordinates[a], source.TextureCoordinates[b], share));
            if (source.Colors.Length > 0)
                colors.Add(Color.Lerp(source.Colors[a], source.Colors[b], share));
            return corners.Count - 1;
        }

        public void AddCutTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 normal)
        {
            foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
            {
                corners.Add(corner);
                if (source.Normals.Length > 0)
                    normals.Add(normal);
                if (source.TextureCoordinates.Length > 0)
                    texturePoints.Add(default);
                if (source.Colors.Length > 0)
                    colors.Add(Color.White);
                slots[^1].Add(corners.Count - 1);
            }
        }

        public Mesh Build(string name)
        {
            var mesh = new Mesh
            {
                Name = name,
                Vertices = [.. corners],
                Normals = [.. normals],
                TextureCoordinates = [.. texturePoints],
                Colors = [.. colors],
                Submeshes = [.. slots.Select(static slot => slot.ToArray())],
            };
            mesh.Changed();
            return mesh;
        }
    }
}
