using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Lays a road along its line: asphalt with markings, kerbs in the bends, a verge that runs into the terrain, barriers,
/// bridges and tunnels. Cut into pieces that can be skipped when out of sight and are simpler from afar; each kind of
/// ground is a collider of its own.
/// </summary>
public sealed partial class RoadBuilder
{
    /// <summary>From the road's edge to where the verge has gone into the terrain, metres.</summary>
    public const float VergeWidth = 11f;
    const int SamplesPerPiece = 32;

    /// <summary>Further from its middle, metres, a piece is drawn in its simple form.</summary>
    const float NearTo = 130f;
    internal const float KerbWidth = 1.1f;

    /// <summary>How far each strip reaches under its neighbour, metres: no ray of a wheel slips through between them.</summary>
    internal const float Overlap = 0.05f;
    const float KerbHeight = 0.06f;
    const float LineWidth = 0.16f,
        LineFromEdge = 0.35f;
    const float TextureLength = 3.5f;

    /// <summary>How dark asphalt is where tyres run.</summary>
    const float Wear = 0.84f;

    /// <summary>How dark loose ground is where no wheel runs.</summary>
    const float LooseEdge = 0.78f;

    /// <summary>On a track: how dark the rubber is, half the width that it covers wholly and with its soft edges, metres.</summary>
    const float Rubber = 0.62f,
        RubberHalf = 0.8f,
        RubberEdge = 2.7f;

    readonly RoadLine line;
    readonly Terrain terrain;
    readonly Transform parent;

    /// <summary>Where the rubber lies; only on a track.</summary>
    readonly RacingLine? raced;

    // ---- The piece that is being built, and of its two forms the one ----

    SceneObject piece = null!;
    bool isAfar;
    MeshBuilder look = null!;

    /// <summary>Tunnels: unlike the road they throw shadows.</summary>
    MeshBuilder cover = null!;

    /// <summary>What wheels and cars touch is the near form.</summary>
    Dictionary<Ground, MeshBuilder> touch = null!;
    Color tone;

    RoadBuilder(RoadLine line, Terrain terrain, Transform parent)
    {
        (this.line, this.terrain, this.parent) = (line, terrain, parent);
        if (!line.Samples.Any(sample => sample.Design.IsTrack))
            return;
        raced = new(line, startAt: 0f);
        skids = [.. FindSkids()];
    }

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
            var end = Math.Min(first + SamplesPerPiece, last);
            piece = new SceneObject($"Piece {first / SamplesPerPiece + 1}", parent);
            piece.Transform.Position = line[(first + end) / 2].Position;
            BuildForm(first, end, isAfar: false);
            BuildForm(first, end, isAfar: true);
        }
        PlaceTyres();
        FillTunnels();
    }

    void BuildForm(int first, int end, bool isAfar)
    {
        this.isAfar = isAfar;
        (look, cover, touch) = (NewMesh(), NewMesh(), []);
        for (int from = first, to; from < end; from = to)
        {
            to = EndOfStretch(from, end);
            var (a, b) = (line[from], line[to]);
            // The last piece of a round ends at its start, yet a whole round further on.
            if (b.Distance < a.Distance)
                b = b with { Distance = line.Length };
            Lane(from, to, a, b);
            Side(from, to, a, b, isRight: false);
            Side(from, to, a, b, isRight: true);
            if (a.Design.Cover == RoadCover.Bridge)
                Bridge(from, to, a, b);
            if (a.Design.Cover == RoadCover.Tunnel)
                Tunnel(from, to, a, b);
        }
        Show(look, castsShadow: false);
        Show(cover, castsShadow: true);
        if (!isAfar)
            MakeSolid();
    }

    /// <summary>Asphalt from edge to edge: lines at both sides, dashes in the middle, darker where tyres run.</summary>
    void Lane(int index, int to, in RoadSample a, in RoadSample b)
    {
        var surface = a.Design.Surface;
        var (halfA, halfB) = (a.Width / 2f, b.Width / 2f);
        Touch(surface, a.At(-halfA), b.At(-halfB), b.At(halfB), a.At(halfA));
        if (isAfar)
        {
            LaneFromAfar(index, to, a, b);
            return;
        }
        var plain = surface.ToString();
        if (a.Design.IsTrack && raced is not null)
        {
            var (lineA, lineB) = (RubberAt(a), RubberAt(b));
            if (index % PatchEvery == 0)
                Patch(a, b, index * 7 / PatchEvery % 9 * 0.08f - 0.32f, 0.8f + index / PatchEvery % 3 * 0.45f);
            Seam(a, b);
            foreach (var skid in skids)
                LaySkid(skid, a, b);
            Columns(
                a,
                b,
                [
                    (-halfA, -halfB, 1f, plain),
                    (-halfA + LineFromEdge, -halfB + LineFromEdge, 1f, "Line"),
                    (-halfA + LineFromEdge + LineWidth, -halfB + LineFromEdge + LineWidth, 1f, plain),
                    (lineA - RubberEdge, lineB - RubberEdge, 1f, plain),
                    (lineA - RubberHalf, lineB - RubberHalf, Rubber, plain),
                    (lineA + RubberHalf, lineB + RubberHalf, Rubber, plain),
                    (lineA + RubberEdge, lineB + RubberEdge, 1f, plain),
                    (halfA - LineFromEdge - LineWidth, halfB - LineFromEdge - LineWidth, 1f, "Line"),
                    (halfA - LineFromEdge, halfB - LineFromEdge, 1f, plain),
                    (halfA, halfB, 1f, plain),
                ]
            );
            return;
        }
        if (surface == Ground.Asphalt)
            MendStreet(index, a, b);
        // On loose ground wheels leave two bright tracks between darker edges.
        var (wear, loose) = surface == Ground.Asphalt ? (Wear, 1f) : (1f, LooseEdge);
        var (edge, dash) = surface == Ground.Asphalt ? ("Line", IsDash(index) ? "Line" : plain) : (plain, plain);
        Columns(
            a,
            b,
            [
                (-halfA, -halfB, loose, plain),
                (-halfA + LineFromEdge, -halfB + LineFromEdge, loose, edge),
                (-halfA + LineFromEdge + LineWidth, -halfB + LineFromEdge + LineWidth, loose, plain),
                (-halfA * 0.45f, -halfB * 0.45f, wear, plain),
                (-LineWidth / 2f, -LineWidth / 2f, loose, dash),
                (LineWidth / 2f, LineWidth / 2f, loose, plain),
                (halfA * 0.45f, halfB * 0.45f, wear, plain),
                (halfA - LineFromEdge - LineWidth, halfB - LineFromEdge - LineWidth, loose, edge),
                (halfA - LineFromEdge, halfB - LineFromEdge, loose, plain),
                (halfA, halfB, loose, plain),
            ]
        );
    }

    /// <summary>Strips side by side: where each begins at both ends, its shade there, and what it is made of.</summary>
    void Columns(in RoadSample a, in RoadSample b, ReadOnlySpan<(float A, float B, float Shade, string Slot)> columns)
    {
        for (var i = 0; i + 1 < columns.Length; i++)
        {
            var (left, right) = (columns[i], columns[i + 1]);
            Use(Inside(a) + left.Slot);
            look.Quad(
                Corner(a, left.A, left.Shade),
                Corner(b, left.B, left.Shade),
                Corner(b, right.B, right.Shade),
                Corner(a, right.A, right.Shade)
            );
        }
    }

    /// <summary>To the right of the middle; its soft edge ends a metre from the road's.</summary>
    float RubberAt(in RoadSample at)
    {
        var room = MathF.Max(at.Width / 2f - 1f - RubberEdge, 0f);
        return Math.Clamp(raced!.BesideAt(at.Distance), -room, room);
    }

    static bool IsDash(int index) => index / 2 % 2 == 0;

    /// <summary>Thinner than a pixel, a line would flicker: it becomes a lighter edge.</summary>
    void LaneFromAfar(int from, int to, RoadSample a, RoadSample b)
    {
        const float edgeWidth = 0.9f,
            lineShare = 0.43f;
        var isMarked = a.Design.Surface == Ground.Asphalt;
        Use(Inside(a) + a.Design.Surface);
        var isRaced = a.Design.IsTrack && raced is not null;
        var plain =
            isMarked && !isRaced ? tone * ((1f + 2f * Wear) / 3f)
            : isMarked ? tone
            : tone * ((1f + LooseEdge) / 2f);
        Use(Inside(a) + "Line");
        var (paint, edge) = (tone, isMarked ? Color.Lerp(plain, tone, lineShare) : plain);
        Strip(edge, -a.Width / 2f, -b.Width / 2f, plain, -a.Width / 2f + edgeWidth, -b.Width / 2f + edgeWidth);
        if (isRaced)
        {
            // As dark on the whole as the wider band is that one sees from near.
            var (rubber, lineA, lineB) = (plain * (1f - (1f - Rubber) * (1f + RubberHalf / RubberEdge)), RubberAt(a), RubberAt(b));
            Strip(plain, -a.Width / 2f + edgeWidth, -b.Width / 2f + edgeWidth, plain, lineA - RubberEdge, lineB - RubberEdge);
            Strip(plain, lineA - RubberEdge, lineB - RubberEdge, rubber, lineA, lineB);
            Strip(rubber, lineA, lineB, plain, lineA + RubberEdge, lineB + RubberEdge);
            Strip(plain, lineA + RubberEdge, lineB + RubberEdge, plain, a.Width / 2f - edgeWidth, b.Width / 2f - edgeWidth);
        }
        else
            Strip(plain, -a.Width / 2f + edgeWidth, -b.Width / 2f + edgeWidth, plain, a.Width / 2f - edgeWidth, b.Width / 2f - edgeWidth);
        Strip(plain, a.Width / 2f - edgeWidth, b.Width / 2f - edgeWidth, edge, a.Width / 2f, b.Width / 2f);
        if (!isMarked || isRaced)
            return;
        tone = paint;
        Paint(Color.White);
        for (var i = from; i < to; i++)
            if (IsDash(i))
                Dash((i - from) / (float)(to - from), (i + 1f - from) / (to - from));

        void Strip(Color left, float leftA, float leftB, Color right, float rightA, float rightB)
        {
            tone = left;
            var (first, second) = (Corner(a, leftA, 1f), Corner(b, leftB, 1f));
            tone = right;
            look.Quad(first, second, Corner(b, rightB, 1f), Corner(a, rightA, 1f));
        }

        // High enough to show above the road at any distance.
        void Dash(float start, float end)
        {
            const float above = 0.1f;
            var (left, right) = (
                (a.At(-LineWidth / 2f, above), b.At(-LineWidth / 2f, above)),
                (a.At(LineWidth / 2f, above), b.At(LineWidth / 2f, above))
            );
            look.Face(
                Vector3.Lerp(left.Item1, left.Item2, start),
                Vector3.Lerp(left.Item1, left.Item2, end),
                Vector3.Lerp(right.Item1, right.Item2, end),
                Vector3.Lerp(right.Item1, right.Item2, start)
            );
        }
    }

    int Corner(in RoadSample sample, float right, float shade)
    {
        var position = sample.At(right);
        Paint(Color.White * (shade * (0.9f + 0.1f * Noise.Layers(position.X / 23f, position.Z / 23f, 3, seed: 20))));
        return look.Vertex(position, sample.Up, new(right / TextureLength, sample.Distance / TextureLength));
    }
}
