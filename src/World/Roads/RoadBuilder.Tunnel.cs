using System.Numerics;
using Rigwork.Core;

namespace ZarnWorld;

public sealed partial class RoadBuilder
{
    const float TunnelHeight = 5.6f;
    const float TunnelRoof = 0.7f;
    const float TilesTo = 2.6f;

    /// <summary>Width of the grass banks beside a tunnel, in meters.</summary>
    const float BankWidth = 10f;

    static readonly Color Tiles = new(0.86f, 0.87f, 0.84f);
    static readonly Color Stripe = new(0.85f, 0.5f, 0.15f);
    static readonly Color Ceiling = new(0.42f, 0.42f, 0.43f);

    /// <summary>Adds a concrete tube under a grass bank, with tiled walls and two rows of lamps along the ceiling.</summary>
    void Tunnel(int from, int to, in RoadSample a, in RoadSample b)
    {
        var (insideA, insideB) = (a.Width / 2f + CurbWidth, b.Width / 2f + CurbWidth);
        foreach (var sign in (float[])[-1f, 1f])
        {
            UseMaterial(GroundMaterials.TunnelPrefix + "Concrete");
            Paint(Color.White * 0.8f);
            Vector3 p = a.At(sign * a.Width / 2f);
            Vector3 q = b.At(sign * b.Width / 2f);
            Vector3 r = b.At(sign * insideB);
            Vector3 t = a.At(sign * insideA);
            Flat(sign, p, q, r, t);
            AddSideCollider(Ground.Concrete, sign, p, q, r, t);
            AddSideCollider(Ground.Default, sign, t, r, b.At(sign * insideB, TunnelHeight), a.At(sign * insideA, TunnelHeight));
            foreach (
                var (low, high, color) in ((float, float, Color)[])
                    [(0f, TilesTo, Tiles), (TilesTo, TilesTo + 0.25f, Stripe), (TilesTo + 0.25f, TunnelHeight, Ceiling * 1.2f)]
            )
            {
                var tone = from % 2 == 0 ? 0.95f : 0.87f;
                Paint(color * (isAfar ? 0.91f : tone));
                Flat(sign, a.At(sign * insideA, low), b.At(sign * insideB, low), b.At(sign * insideB, high), a.At(sign * insideA, high));
            }
        }
        Paint(Ceiling);
        visibleMesh.Face(
            a.At(-insideA, TunnelHeight),
            a.At(insideA, TunnelHeight),
            b.At(insideB, TunnelHeight),
            b.At(-insideB, TunnelHeight)
        );
        if (from % 2 == 0 && !isAfar)
            Lamps(a, b);
        var road = visibleMesh;
        visibleMesh = cover;
        Cover(a, b, insideA, insideB);
        if (!Continues(from - 1, RoadCover.Tunnel))
            Portal(a, insideA, a.Forward);
        if (!Continues(to, RoadCover.Tunnel))
            Portal(b, insideB, -b.Forward);
        visibleMesh = road;
    }

    /// <summary>
    /// Adds zones in which sounds echo and cars switch on their lights. Each zone is short enough to follow the tunnel's bends.
    /// </summary>
    void AddTunnelZones()
    {
        const float length = 18f;
        var next = 0f;
        foreach (var sample in line.Samples)
        {
            if (sample.Design.Cover != RoadCover.Tunnel || sample.Distance < next)
                continue;
            next = sample.Distance + length * 0.8f;
            Echoes
                .Add(
                    parent,
                    sample.At(0f, TunnelHeight / 2f),
                    new(sample.Width + 2f * CurbWidth, TunnelHeight, length),
                    Rotations.FromEuler(0f, MathF.Atan2(sample.Forward.X, sample.Forward.Z) * 180f / MathF.PI, 0f)
                )
                .AddComponent<VehicleWeatherZone>();
        }
    }

    void Lamps(in RoadSample a, in RoadSample b)
    {
        UseMaterial("Lamp");
        foreach (var side in (float[])[-0.28f, 0.28f])
        {
            Vector3 from = a.At(side * a.Width, TunnelHeight - 0.1f);
            Vector3 to = b.At(side * b.Width, TunnelHeight - 0.1f);
            Bar(visibleMesh, from, Vector3.Lerp(from, to, 0.8f), 0f, 0.12f, 0.35f, hasTop: false);
        }
    }

    bool Continues(int index, RoadCover cover) =>
        (line.IsClosed || index >= 0 && index < line.Samples.Length - 1) && line[index].Design.Cover == cover;

    /// <summary>Adds the roof and the banks: grass on the outside, and a ceiling that keeps the sun out of the tunnel.</summary>
    void Cover(in RoadSample a, in RoadSample b, float insideA, float insideB)
    {
        const float top = TunnelHeight + TunnelRoof;
        UseMaterial(terrain.Slot);
        foreach (var sign in (float[])[-1f, 1f])
        {
            VergeQuad(
                sign,
                a.At(sign * insideA, top),
                b.At(sign * insideB, top),
                Foot(b, sign, insideB),
                Foot(a, sign, insideA),
                isLand: true
            );
            AddSideCollider(
                Ground.Grass,
                sign,
                a.At(sign * insideA, top),
                b.At(sign * insideB, top),
                Foot(b, sign, insideB),
                Foot(a, sign, insideA)
            );
            VergeQuad(sign, a.At(0f, top), b.At(0f, top), b.At(sign * insideB, top), a.At(sign * insideA, top), isLand: true);
        }
        AddCollider(Ground.Grass, a.At(-insideA, top), b.At(-insideB, top), b.At(insideB, top), a.At(insideA, top));
        UseMaterial("Concrete");
        Paint(Color.White * 0.5f);
        visibleMesh.Face(a.At(-insideA, top - 0.1f), a.At(insideA, top - 0.1f), b.At(insideB, top - 0.1f), b.At(-insideB, top - 0.1f));

        Vector3 Foot(in RoadSample s, float sign, float inside)
        {
            var foot = s.At(sign * (inside + BankWidth));
            return foot with { Y = terrain.HeightAt(foot.X, foot.Z) - 0.5f };
        }
    }

    /// <summary>Adds the wall around a tunnel's mouth, with wings that follow the banks down.</summary>
    /// <param name="inward">Direction into the tunnel.</param>
    void Portal(in RoadSample at, float inside, Vector3 inward)
    {
        const float deep = -1.5f;
        const float thickness = 0.6f;
        var (top, rim, wing) = (TunnelHeight + TunnelRoof + 0.5f, inside + 0.9f, inside + BankWidth - 0.8f);
        // The wall faces the cars that drive in, at either end of the tunnel.
        var across = Vector3.Dot(inward, at.Forward) > 0f ? 1f : -1f;
        var sample = at;
        Vector3 At(float right, float up) => sample.At(right * across, up) - inward * 0.05f;
        UseMaterial("Concrete");
        Slab(At(-rim, TunnelHeight), At(-rim, top), At(rim, top), At(rim, TunnelHeight));
        foreach (var side in (float[])[-1f, 1f])
        {
            var (post, slope) = (
                (At(side * inside, deep), At(side * inside, TunnelHeight), At(side * rim, TunnelHeight), At(side * rim, deep)),
                (At(side * rim, deep), At(side * rim, top), At(side * wing, 0.4f), At(side * wing, deep))
            );
            if (side > 0f)
            {
                Slab(post.Item1, post.Item2, post.Item3, post.Item4);
                Slab(slope.Item1, slope.Item2, slope.Item3, slope.Item4);
            }
            else
            {
                Slab(post.Item4, post.Item3, post.Item2, post.Item1);
                Slab(slope.Item4, slope.Item3, slope.Item2, slope.Item1);
            }
        }

        void Slab(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        {
            var deeper = inward * thickness;
            visibleMesh.Face(a, b, c, d);
            visibleMesh.Face(d + deeper, c + deeper, b + deeper, a + deeper);
            AddCollider(Ground.Default, a, b, c, d);
            Span<Vector3> rim = [a, b, c, d];
            for (var i = 0; i < 4; i++)
            {
                var (from, to) = (rim[i], rim[(i + 1) % 4]);
                visibleMesh.Face(from, from + deeper, to + deeper, to);
            }
        }
    }
}
