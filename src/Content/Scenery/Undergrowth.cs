using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Bushes, hedges, stones and the grass beside roads.</summary>
static class Undergrowth
{
    const int Variants = 4;
    /// <summary>Beyond it, metres, grass isn't drawn.</summary>
    const float GrassSeenTo = 65f;

    static readonly Color[] Leaves = [new(0.42f, 0.47f, 0.22f), new(0.35f, 0.43f, 0.2f), new(0.48f, 0.48f, 0.25f), new(0.38f, 0.45f, 0.26f)];
    static readonly Color Hedges = new(0.31f, 0.42f, 0.2f);

    static readonly Lazy<SceneryModel[]> bushes = new(() => [.. Enumerable.Range(0, Variants).Select(Bush)]), rocks = new(() => [.. Enumerable.Range(0, Variants).Select(Rock)]);
    static readonly Lazy<SceneryModel> hedge = new(MakeHedge);

    public static SceneryModel[] Bushes => bushes.Value;
    public static SceneryModel[] Rocks => rocks.Value;
    /// <summary>Four metres along x, clipped.</summary>
    public static SceneryModel Hedge => hedge.Value;

    static SceneryModel Bush(int variant)
    {
        var random = new Random(variant + 70);
        var (near, far) = (new MeshBuilder("Plant"), new MeshBuilder("Plant"));
        for (var lump = 0; lump < 3; lump++)
        {
            var (centre, size) = (new Vector3(lump * 0.75f - 0.75f, 0.42f, lump % 2 * 0.5f), new Vector3(1.5f, 1.2f + 0.5f * (lump % 2), 1.4f));
            Foliage.Lump(near, centre, size * 0.8f, Leaves[variant] * 0.62f, variant * 5 + lump, segments: 6, rings: 3);
            Foliage.Lump(far, centre, size, Leaves[variant] * 0.85f, variant * 5 + lump, segments: 5, rings: 3);
            for (var i = 0; i < 9; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.39996f);
                var up = 0.95f - i * 0.12f;
                var outwards = new Vector3(cos * MathF.Sqrt(1f - up * up), up, sin * MathF.Sqrt(1f - up * up));
                Foliage.Card(near, "Leaves", centre + outwards * size * 0.45f, outwards, 0.85f, random, Leaves[variant] * (0.9f + 0.2f * up), new(0f, 0.2f, 0f));
            }
        }
        return SceneryModel.From("Bush", near) with { FromAfar = SceneryModel.From("Bush", far), SeenTo = 250f };
    }

    static SceneryModel Rock(int variant)
    {
        var builder = new MeshBuilder("Plant");
        Foliage.Lump(builder, new(0f, 0.25f, 0f), new(1.7f, 1.2f, 1.3f), new(0.56f, 0.55f, 0.52f), variant * 3, segments: 8, rings: 5, ragged: 0.32f);
        Foliage.Lump(builder, new(0.9f, 0.05f, 0.4f), new(0.7f, 0.55f, 0.6f), new(0.52f, 0.51f, 0.48f), variant * 3 + 1, segments: 6, rings: 4, ragged: 0.32f);
        return SceneryModel.From("Rock", builder, new(new(0f, 0.35f, 0f), new(1.2f, 0.8f, 0.9f)));
    }

    static SceneryModel MakeHedge()
    {
        const float length = 4f, height = 1.25f, depth = 0.8f;
        var random = new Random(5);
        var (near, far) = (new MeshBuilder("Plant"), new MeshBuilder("Plant"));
        foreach (var (builder, shade, shrink) in ((MeshBuilder, float, float)[])[(near, 0.6f, 0.12f), (far, 0.86f, 0f)])
        {
            builder.Color = Hedges * shade;
            builder.Box(new(0f, height / 2f - 0.2f, 0f), new(length, height + 0.4f - shrink, depth - shrink));
        }
        for (var i = 0; i < 11; i++)
        {
            var x = -length / 2f + (i + 0.5f) * length / 11f;
            foreach (var (outwards, at) in ((Vector3, Vector3)[])
            [
                (Vector3.UnitZ, new(x, 0.3f, depth / 2f)), (Vector3.UnitZ, new(x + 0.15f, 0.9f, depth / 2f)),
                (-Vector3.UnitZ, new(x, 0.3f, -depth / 2f)), (-Vector3.UnitZ, new(x + 0.15f, 0.9f, -depth / 2f)),
                (Vector3.UnitY, new(x, height, 0.15f)),
            ])
                Foliage.Card(near, "Leaves", at, outwards * 2f, 0.75f, random, Hedges * (0.82f + 0.25f * at.Y / height), new(x, height * 0.3f, 0f));
        }
        var solid = new Bounds(new(0f, height / 2f, 0f), new(length, height, depth));
        return SceneryModel.From("Hedge", near, solid) with { FromAfar = SceneryModel.From("Hedge", far, solid), NearTo = 45f };
    }

    /// <summary>
    /// Tufts along both sides of a road, each on the ground where it stands; those of one stretch are one mesh, drawn
    /// only from near.
    /// </summary>
    public static void SowVerges(Terrain terrain, RoadLine line, Transform parent, int seed = 2)
    {
        const int samplesPerStretch = 8, tuftsPerSample = 5;
        const float clearance = 1.9f, spread = 8f;
        var random = new Random(seed);
        for (var first = 0; first < line.Samples.Length; first += samplesPerStretch)
        {
            var builder = new MeshBuilder("Blades");
            var middle = line[first + samplesPerStretch / 2].Position;
            for (var i = first; i < Math.Min(first + samplesPerStretch, line.Samples.Length); i++)
                foreach (var sign in (float[])[-1f, 1f])
                    for (var tuft = 0; tuft < tuftsPerSample; tuft++)
                    {
                        var sample = line.Samples[i];
                        // Denser towards the road, where one sees them.
                        var beside = sign * (sample.Width / 2f + clearance + MathF.Pow(random.NextSingle(), 1.6f) * spread);
                        var place = sample.At(beside) + sample.Forward * (random.NextSingle() - 0.5f) * 3f;
                        var (size, turn, shade) = (0.3f + random.NextSingle() * 0.3f, random.NextSingle() * MathF.PI, 0.85f + random.NextSingle() * 0.3f);
                        if ((sign > 0f ? sample.Design.RightSide : sample.Design.LeftSide) != Ground.Grass || sample.Design.Cover != RoadCover.None) continue;
                        if (terrain.DistanceToRoad(place.X, place.Z) < clearance - 0.3f) continue;
                        Tuft(builder, place with { Y = terrain.SurfaceAt(sample, beside, place) } - middle, size, turn, Terrain.GrassAt(place) * shade);
                    }
            if (builder.TriangleCount == 0) continue;
            (SceneryModel.From("Grass", builder) with { SeenTo = GrassSeenTo, CastsShadow = false }).Place(parent, middle);
        }
    }

    /// <summary>Two crossed pictures.</summary>
    static void Tuft(MeshBuilder builder, Vector3 foot, float size, float turn, Color color)
    {
        for (var card = 0; card < 2; card++)
        {
            var (sin, cos) = MathF.SinCos(turn + card * MathF.PI / 2f);
            Foliage.Both(builder, foot + Vector3.UnitY * size * 0.42f, new Vector3(cos, 0f, sin) * size * 0.8f, Vector3.UnitY * size / 2f, color * 0.8f, color * 1.15f, Vector3.UnitY);
        }
    }
}
