using System.Numerics;

namespace ZarnWorld;

public sealed partial class RoadBuilder
{
    /// <summary>Maximum length of a road segment seen from nearby, in samples. It equals the length of a dash in the center line.</summary>
    const int MaxSamplesNear = 2;

    /// <summary>Maximum length of a road segment seen from afar, in samples.</summary>
    const int MaxSamplesAfar = 16;

    /// <summary>Maximum deviation of a simplified road seen from nearby, in meters. Verges may deviate three times as far.</summary>
    const float ToleranceNear = 0.015f;

    /// <summary>Maximum deviation of a simplified road seen from afar, in meters. Verges may deviate three times as far.</summary>
    const float ToleranceAfar = 0.12f;

    /// <summary>
    /// Returns the sample at which the segment that starts at <paramref name="from"/> ends. A segment is almost straight, and its design
    /// doesn't change.
    /// </summary>
    int EndOfStretch(int from, int end)
    {
        var start = line[from];
        // From nearby, the tiles and lamps of tunnels and the stripes of curbs are visible, so these aren't simplified.
        if (!isAfar && (start.Design.Cover == RoadCover.Tunnel || HasCurb(from)))
            return from + 1;
        var maxEnd = Math.Min(from + (isAfar ? MaxSamplesAfar : MaxSamplesNear - from % MaxSamplesNear), end);
        var to = from + 1;
        while (to < maxEnd && ReferenceEquals(line[to].Design, start.Design) && (isAfar || !HasCurb(to)) && IsStraight(from, to + 1))
            to++;
        return to;
    }

    bool HasCurb(int index) => line[index].Curb + line[index + 1].Curb > 0f;

    bool IsStraight(int from, int to)
    {
        var (a, b) = (line[from], line[to]);
        var tolerance = isAfar ? ToleranceAfar : ToleranceNear;
        for (var i = from + 1; i < to; i++)
        {
            var (sample, part) = (line[i], (i - from) / (float)(to - from));
            foreach (var sign in (ReadOnlySpan<float>)[-1f, 1f])
            {
                if (!IsBetween(a.At(sign * a.Width / 2f), sample.At(sign * sample.Width / 2f), b.At(sign * b.Width / 2f), tolerance))
                    return false;
                if (a.Design.Cover != RoadCover.None)
                    continue;
                foreach (var beyond in (ReadOnlySpan<float>)[2.5f, VergeWidth])
                    if (
                        !IsBetween(
                            terrain.VergeCorner(a, sign, beyond),
                            terrain.VergeCorner(sample, sign, beyond),
                            terrain.VergeCorner(b, sign, beyond),
                            tolerance * 3f
                        )
                    )
                        return false;
            }

            bool IsBetween(Vector3 before, Vector3 at, Vector3 after, float within) =>
                Vector3.DistanceSquared(Vector3.Lerp(before, after, part), at) < within * within;
        }
        return true;
    }

    /// <summary>Returns the prefix of a tunnel's materials, which get no sunlight. Outside tunnels, it's empty.</summary>
    static string MaterialPrefix(in RoadSample sample) => sample.Design.Cover == RoadCover.Tunnel ? GroundMaterials.TunnelPrefix : "";

    /// <summary>Selects the material of the faces that follow. Kinds that share a material differ in their vertex colors.</summary>
    void UseMaterial(string kind)
    {
        (var slot, tone) = isAfar ? GroundMaterials.Distant(kind) : GroundMaterials.Shared(kind);
        visibleMesh.Slot(slot);
        Paint(Color.White);
    }

    void Paint(Color color) => visibleMesh.Color = new(color.R * tone.R, color.G * tone.G, color.B * tone.B);

    /// <summary>Creates a mesh that takes world coordinates and stores them relative to the piece's center.</summary>
    MeshBuilder NewMesh() => new() { Place = Matrix4x4.CreateTranslation(-piece.Transform.Position) };

    void AddCollider(Ground ground, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        if (isAfar)
            return;
        var mesh = Solid(ground);
        mesh.Quad(
            mesh.Vertex(a, Vector3.UnitY),
            mesh.Vertex(b, Vector3.UnitY),
            mesh.Vertex(c, Vector3.UnitY),
            mesh.Vertex(d, Vector3.UnitY)
        );
    }

    MeshBuilder Solid(Ground ground)
    {
        if (!colliders.TryGetValue(ground, out var mesh))
            colliders[ground] = mesh = NewMesh();
        return mesh;
    }

    void MakeSolid()
    {
        foreach (var (ground, shape) in colliders)
        {
            if (shape.TriangleCount == 0)
                continue;
            var surface = new SceneObject(ground.ToString(), piece.Transform);
            surface.AddComponent<MeshCollider>(c => c.Mesh = shape.Build(piece.Name).Mesh);
            surface.SetGround(ground);
        }
    }

    void Show(MeshBuilder builder, bool castsShadow)
    {
        if (builder.TriangleCount == 0)
            return;
        var (mesh, slots) = builder.Build(piece.Name);
        piece.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterials = [.. slots.Select(GroundMaterials.For)];
            r.IsStatic = true;
            r.CastsShadow = castsShadow;
            r.DetailOf = piece.Transform;
            r.DetailExtent = extent;
            r.MinDistance = isAfar ? NearTo : 0f;
            r.MaxDistance = isAfar ? float.PositiveInfinity : NearTo;
        });
    }
}
