using System.Numerics;

namespace ZarnWorld;

public sealed partial class RoadBuilder
{
    /// <summary>Samples between two corners; near ones end with the dashes.</summary>
    const int MostSamplesNear = 2,
        MostSamplesAfar = 16;

    /// <summary>How far a road may lie beside its line for that, metres. Verges may three times as far.</summary>
    const float ToleranceNear = 0.015f,
        ToleranceAfar = 0.12f;

    /// <summary>Up to which sample the road runs straight on and is of one kind.</summary>
    int EndOfStretch(int from, int end)
    {
        var start = line[from];
        // Near tunnels show their tiles and lamps, near kerbs their stripes.
        if (!isAfar && (start.Design.Cover == RoadCover.Tunnel || HasKerb(from)))
            return from + 1;
        var most = Math.Min(from + (isAfar ? MostSamplesAfar : MostSamplesNear - from % MostSamplesNear), end);
        var to = from + 1;
        while (to < most && ReferenceEquals(line[to].Design, start.Design) && (isAfar || !HasKerb(to)) && IsStraight(from, to + 1))
            to++;
        return to;
    }

    bool HasKerb(int index) => line[index].LeftKerb + line[index].RightKerb + line[index + 1].LeftKerb + line[index + 1].RightKerb > 0f;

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

    /// <summary>What lies in a tunnel has materials of its own, which the sun doesn't reach.</summary>
    static string Inside(in RoadSample sample) => sample.Design.Cover == RoadCover.Tunnel ? GroundMaterials.InTunnel : "";

    /// <summary>What follows is of this kind. Kinds that share a material differ by the colour of their corners.</summary>
    void Use(string kind)
    {
        (var slot, tone) = isAfar ? GroundMaterials.FromAfar(kind) : GroundMaterials.Shared(kind);
        look.Slot(slot);
        Paint(Color.White);
    }

    void Paint(Color color) => look.Color = new(color.R * tone.R, color.G * tone.G, color.B * tone.B);

    /// <summary>Its corners are given in the world, and kept from the middle of the piece.</summary>
    MeshBuilder NewMesh() => new() { Place = Matrix4x4.CreateTranslation(-piece.Transform.Position) };

    void Touch(Ground ground, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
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
        if (!touch.TryGetValue(ground, out var mesh))
            touch[ground] = mesh = NewMesh();
        return mesh;
    }

    void MakeSolid()
    {
        foreach (var (ground, shape) in touch)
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
            (r.DetailOf, r.SeenFrom, r.SeenTo) = (piece.Transform, isAfar ? NearTo : 0f, isAfar ? float.PositiveInfinity : NearTo);
        });
    }
}
