using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

public sealed partial class Terrain
{
    /// <summary>How far beyond the area each ring of the far land lies, metres.</summary>
    static readonly float[] Rings = [0f, 60f, 180f, 420f, 850f, 1500f];
    /// <summary>Height of the mountains at the end of the view, metres.</summary>
    const float Mountains = 190f;

    static readonly Color Forest = new(0.5f, 0.6f, 0.6f);

    /// <summary>Wooded hills that rise towards the horizon, joined to the edge of the land without a gap.</summary>
    void BuildHorizon(Transform parent)
    {
        var edge = Edge();
        var builder = new MeshBuilder("Grass");
        // Only at the land itself is every corner needed.
        var step = edge.Count % 4 == 0 ? 4 : 2;
        var border = Ring(0, 1);
        var inner = Ring(1, step);
        for (var i = 0; i < edge.Count; i++)
        {
            var (a, b) = (inner + i / step, inner + i / step + 1);
            if (i % step == step / 2) builder.Triangle(border + i, a, b);
            builder.Triangle(border + i, i % step < step / 2 ? a : b, border + i + 1);
        }
        for (var ring = 2; ring < Rings.Length; ring++)
        {
            var outer = Ring(ring, step);
            for (var i = 0; i < edge.Count / step; i++) builder.Quad(inner + i, outer + i, outer + i + 1, inner + i + 1);
            inner = outer;
        }
        var mesh = builder.Build("Horizon").Mesh;
        var horizon = new SceneObject("Horizon", parent);
        horizon.AddComponent<MeshCollider>(c => c.Mesh = mesh);
        horizon.SetGround(Ground.Grass);
        horizon.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.IsStatic, r.CastsShadow) = (mesh, GroundMaterials.For("Grass"), true, false));

        // Its first vertex; the last one lies on the first, to close the ring.
        int Ring(int ring, int every)
        {
            var first = -1;
            for (var i = 0; i <= edge.Count; i += every)
            {
                var (from, to) = (edge[i % edge.Count], edge[(i + every) % edge.Count]);
                var at = Out(from, Rings[ring]);
                var normal = Vector3.Normalize(Vector3.Cross(Out(from, Rings[ring] + 30f) - at, Out(to, Rings[ring]) - at));
                builder.Color = Color.Lerp(Tint(at), Forest * (1f + 0.25f * Noise.Layers(at.X / 60f, at.Z / 60f, 2, seed: 42)), Math.Clamp(Rings[ring] / 150f, 0f, 1f));
                var vertex = builder.Vertex(at, normal, new(at.X / TextureLength, at.Z / TextureLength));
                if (first < 0) first = vertex;
            }
            return first;
        }
    }

    /// <summary>The vertices along the land's border, clockwise from above.</summary>
    List<Vector3> Edge()
    {
        var (lastX, lastZ) = (heights.GetLength(0) - 1, heights.GetLength(1) - 1);
        var edge = new List<Vector3>();
        for (var z = 0; z < lastZ; z++) Add(0, z);
        for (var x = 0; x < lastX; x++) Add(x, lastZ);
        for (var z = lastZ; z > 0; z--) Add(lastX, z);
        for (var x = lastX; x > 0; x--) Add(x, 0);
        return edge;

        void Add(int x, int z) => edge.Add(new(area.Min.X + x * CellSize, heights[x, z], area.Min.Z + z * CellSize));
    }

    Vector3 Out(Vector3 border, float beyond)
    {
        if (beyond == 0f) return border;
        var way = Vector3.Normalize((border - area.Centre) with { Y = 0f });
        var at = border + way * beyond;
        var rise = Smooth(Math.Clamp(beyond / Rings[^1], 0f, 1f)) * Mountains * (0.55f + 0.75f * Noise.Layers(at.X / 420f, at.Z / 420f, 3, seed: 41));
        var own = Hills(at.X, at.Z);
        return at with { Y = float.Lerp(border.Y, own, Math.Clamp(beyond / 120f, 0f, 1f)) + MathF.Max(rise, 0f) };
    }
}
