using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>
/// Lays a road along its line: asphalt with markings, kerbs in the bends, a verge that runs into the terrain, barriers,
/// bridges and tunnels. Cut into pieces that can be skipped when out of sight; each kind of ground is a collider of its own.
/// </summary>
public sealed partial class RoadBuilder
{
    /// <summary>From the road's edge to where the verge has gone into the terrain, metres.</summary>
    public const float VergeWidth = 11f;
    const int SamplesPerPiece = 32;
    internal const float KerbWidth = 1.1f;
    /// <summary>How far each strip reaches under its neighbour, metres: no ray of a wheel slips through between them.</summary>
    internal const float Overlap = 0.05f;
    const float KerbHeight = 0.06f;
    const float LineWidth = 0.16f, LineFromEdge = 0.35f;
    const float TextureLength = 3.5f;

    readonly RoadLine line;
    readonly Terrain terrain;
    readonly Transform parent;
    MeshBuilder look = null!;
    /// <summary>Tunnels: unlike the road they throw shadows.</summary>
    MeshBuilder cover = null!;
    Dictionary<Ground, MeshBuilder> touch = null!;

    RoadBuilder(RoadLine line, Terrain terrain, Transform parent) => (this.line, this.terrain, this.parent) = (line, terrain, parent);

    /// <summary>The terrain must know the line already: it makes room for it.</summary>
    public static SceneObject Build(string name, RoadLine line, Terrain terrain)
    {
        var road = new SceneObject(name);
        new RoadBuilder(line, terrain, road.Transform).BuildPieces();
        return road;
    }

    void BuildPieces()
    {
        var last = line.IsClosed ? line.Samples.Length : line.Samples.Length - 1;
        for (var first = 0; first < last; first += SamplesPerPiece)
        {
            look = new MeshBuilder("Asphalt");
            cover = new MeshBuilder("Concrete");
            touch = [];
            for (var i = first; i < Math.Min(first + SamplesPerPiece, last); i++)
            {
                var (a, b) = (line[i], line[i + 1]);
                // The last piece of a round ends at its start, yet a whole round further on.
                if (b.Distance < a.Distance) b = b with { Distance = line.Length };
                Lane(a, b);
                Side(i, a, b, isRight: false);
                Side(i, a, b, isRight: true);
                if (a.Design.Cover == RoadCover.Bridge) Bridge(i, a, b);
                if (a.Design.Cover == RoadCover.Tunnel) Tunnel(i, a, b);
            }
            Finish($"Piece {first / SamplesPerPiece + 1}");
        }
        PlaceTyres();
    }

    /// <summary>Asphalt from edge to edge: lines at both sides, dashes in the middle, darker where tyres run.</summary>
    void Lane(in RoadSample a, in RoadSample b)
    {
        var surface = a.Design.Surface;
        var slot = Inside(a) + surface;
        var (halfA, halfB) = (a.Width / 2f, b.Width / 2f);
        var wear = surface == Ground.Asphalt ? 0.84f : 1f;
        Span<(float A, float B, float Shade, string Slot)> columns =
        [
            (-halfA, -halfB, 1f, slot),
            (-halfA + LineFromEdge, -halfB + LineFromEdge, 1f, "Line"),
            (-halfA + LineFromEdge + LineWidth, -halfB + LineFromEdge + LineWidth, 1f, slot),
            (-halfA * 0.45f, -halfB * 0.45f, wear, slot),
            (-LineWidth / 2f, -LineWidth / 2f, 1f, "Dash"),
            (LineWidth / 2f, LineWidth / 2f, 1f, slot),
            (halfA * 0.45f, halfB * 0.45f, wear, slot),
            (halfA - LineFromEdge - LineWidth, halfB - LineFromEdge - LineWidth, 1f, "Line"),
            (halfA - LineFromEdge, halfB - LineFromEdge, 1f, slot),
            (halfA, halfB, 1f, slot),
        ];
        for (var i = 0; i + 1 < columns.Length; i++)
        {
            var (from, to) = (columns[i], columns[i + 1]);
            var isMarked = surface == Ground.Asphalt && (from.Slot == "Line" || from.Slot == "Dash" && (int)(a.Distance / 6f) % 2 == 0);
            look.Slot(isMarked ? Inside(a) + "Line" : slot);
            Quad(a, b, (from.A, 0f, from.Shade), (to.A, 0f, to.Shade), (from.B, 0f, from.Shade), (to.B, 0f, to.Shade));
        }
        Touch(surface, a.At(-halfA), b.At(-halfB), b.At(halfB), a.At(halfA));
    }

    /// <summary>What lies in a tunnel has materials of its own, which the sun doesn't reach.</summary>
    static string Inside(in RoadSample sample) => sample.Design.Cover == RoadCover.Tunnel ? GroundMaterials.InTunnel : "";

    void Quad(in RoadSample a, in RoadSample b, (float Right, float Up, float Shade) aLeft, (float Right, float Up, float Shade) aRight, (float Right, float Up, float Shade) bLeft, (float Right, float Up, float Shade) bRight)
    {
        look.Quad(Corner(a, aLeft), Corner(b, bLeft), Corner(b, bRight), Corner(a, aRight));
    }

    int Corner(in RoadSample sample, (float Right, float Up, float Shade) at)
    {
        var position = sample.At(at.Right, at.Up);
        var shade = at.Shade * (0.9f + 0.1f * Noise.Layers(position.X / 23f, position.Z / 23f, 3, seed: 20));
        look.Color = new(shade, shade, shade);
        return look.Vertex(position, sample.Up, new(at.Right / TextureLength, sample.Distance / TextureLength));
    }

    void Touch(Ground ground, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        if (!touch.TryGetValue(ground, out var mesh)) touch[ground] = mesh = new MeshBuilder();
        mesh.Quad(mesh.Vertex(a, Vector3.UnitY), mesh.Vertex(b, Vector3.UnitY), mesh.Vertex(c, Vector3.UnitY), mesh.Vertex(d, Vector3.UnitY));
    }

    void Finish(string name)
    {
        var piece = new SceneObject(name, parent);
        Show(piece, look, castsShadow: false);
        if (cover.TriangleCount > 0) Show(new SceneObject("Cover", piece.Transform), cover, castsShadow: true);
        foreach (var (ground, shape) in touch)
        {
            if (shape.TriangleCount == 0) continue;
            var surface = new SceneObject(ground.ToString(), piece.Transform);
            surface.AddComponent<MeshCollider>(c => c.Mesh = shape.Build(name).Mesh);
            surface.SetGround(ground);
        }
    }

    static void Show(SceneObject on, MeshBuilder builder, bool castsShadow)
    {
        var (mesh, slots) = builder.Build(on.Name);
        on.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials, r.IsStatic, r.CastsShadow) = (mesh, [.. slots.Select(GroundMaterials.For)], true, castsShadow));
    }
}
