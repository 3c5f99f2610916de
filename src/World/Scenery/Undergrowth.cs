using System.Numerics;

namespace ZarnWorld;

/// <summary>Bushes, hedges, stones and the grass beside roads.</summary>
public static class Undergrowth
{
    const int Variants = 2;

    /// <summary>Distance, in meters, beyond which grass isn't drawn.</summary>
    const float GrassMaxDistance = 65f;

    static readonly Color[] Leaves = [new(0.42f, 0.47f, 0.22f), new(0.35f, 0.43f, 0.2f)];
    static readonly Color Hedges = new(0.31f, 0.42f, 0.2f);

    static readonly Lazy<SceneryModel[]> bushes = new(() => [.. Enumerable.Range(0, Variants).Select(Bush)]);
    static readonly Lazy<SceneryModel[]> rocks = new(() => [.. Enumerable.Range(0, Variants).Select(Rock)]);
    static readonly Lazy<SceneryModel[]> crags = new(() => [.. Enumerable.Range(0, 3).Select(variant => Crag(variant, null))]);
    static readonly Lazy<SceneryModel[]> snowyCrags = new(() => [.. Enumerable.Range(0, 3).Select(variant => Crag(variant, Terrain.Snow))]);
    static readonly Lazy<SceneryModel> hedge = new(MakeHedge);

    public static SceneryModel[] Bushes => bushes.Value;
    public static SceneryModel[] Rocks => rocks.Value;

    /// <summary>Rocks that stick out of a slope, about 10 meters along x and 5 meters high. They face −z.</summary>
    public static SceneryModel[] Crags => crags.Value;

    public static SceneryModel[] SnowyCrags => snowyCrags.Value;

    /// <summary>A trimmed hedge, 4 meters along x.</summary>
    public static SceneryModel Hedge => hedge.Value;

    static SceneryModel Bush(int variant)
    {
        const int bunches = 5;
        var random = new Random(variant + 70);
        var near = new MeshBuilder("Plant");
        for (var lump = 0; lump < 3; lump++)
        {
            var (center, size) = (
                new Vector3(lump * 0.75f - 0.75f, 0.42f, lump % 2 * 0.5f),
                new Vector3(1.5f, 1.2f + 0.5f * (lump % 2), 1.4f)
            );
            Foliage.Lump(
                near,
                FoliageTexture.Thicket,
                center,
                size * 0.9f,
                Leaves[variant] * 0.95f,
                variant * 5 + lump,
                segments: 5,
                rings: 3,
                upwardTilt: Foliage.UpwardTilt
            );
            for (var i = 0; i < bunches; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.39996f + lump);
                var up = 0.95f - i * 0.2f;
                var outward = new Vector3(cos * MathF.Sqrt(1f - up * up), up, sin * MathF.Sqrt(1f - up * up));
                Foliage.Bunch(
                    near,
                    center + outward * size * 0.42f,
                    outward,
                    1.05f,
                    random,
                    Leaves[variant] * (0.9f + 0.2f * up),
                    new(0f, 0.2f, 0f)
                );
            }
        }
        var far = new MeshBuilder("Plant");
        Foliage.Crossed(far, FoliageTexture.Crown, new(0f, -0.3f, 0.2f), 2.9f, 1.7f, 2, Leaves[variant]);
        return SceneryModel.From("Bush", near) with
        {
            SimplifiedModel = SceneryModel.From("Bush", far),
            DetailDistance = 35f,
            MaxDistance = 450f,
        };
    }

    static SceneryModel Crag(int variant, Color? top)
    {
        var builder = new MeshBuilder("Rock");
        for (var block = 0; block < 4; block++)
        {
            var (x, high) = (-3.3f + block * 2.2f, 4.6f + 2.4f * MathF.Abs(MathF.Sin(block * 1.9f + variant)));
            Stones.Add(
                builder,
                new(x, high / 2f - 1.6f, block % 2 * 0.9f),
                new(4.1f, high, 4f),
                Stones.Gray * (0.94f + block % 2 * 0.08f),
                variant * 5 + block,
                sides: 6,
                layers: 3,
                steepness: 0.85f,
                top
            );
        }
        var far = new MeshBuilder("Rock");
        foreach (var x in (float[])[-2.2f, 2.2f])
            Stones.Add(
                far,
                new(x, 1.6f, 0.5f),
                new(5.6f, 6.2f, 4.4f),
                Stones.Gray,
                variant + (int)x,
                sides: 5,
                layers: 1,
                steepness: 0.85f,
                top
            );
        return SceneryModel.From("Crag", builder, new(new(0f, 1.6f, 0.4f), new(8.4f, 4f, 3f))) with
        {
            SimplifiedModel = SceneryModel.From("Crag", far),
            DetailDistance = 75f,
        };
    }

    static SceneryModel Rock(int variant)
    {
        var (near, far) = (new MeshBuilder("Rock"), new MeshBuilder("Rock"));
        Stones.Add(near, new(0f, 0.25f, 0f), new(1.7f, 1.2f, 1.3f), Stones.Gray, variant, layers: 3);
        Stones.Add(near, new(0.9f, 0.05f, 0.4f), new(0.7f, 0.55f, 0.6f), Stones.Gray * 0.93f, variant + 3, sides: 5, layers: 2);
        Stones.Add(far, new(0f, 0.25f, 0f), new(1.7f, 1.2f, 1.3f), Stones.Gray, variant, sides: 5, layers: 2);
        return SceneryModel.From("Rock", near, new(new(0f, 0.35f, 0f), new(1.2f, 0.8f, 0.9f))) with
        {
            SimplifiedModel = SceneryModel.From("Rock", far),
            DetailDistance = 35f,
            MaxDistance = 200f,
        };
    }

    static SceneryModel MakeHedge()
    {
        // Slightly longer than its nominal 4 meters, so that there is no gap between two pieces.
        const float length = 4.1f;
        const float height = 1.25f;
        const float depth = 0.8f;
        const int bunches = 7;
        var random = new Random(5);
        var (near, far) = (new MeshBuilder("Plant"), new MeshBuilder("Plant"));
        Sides(near, 3);
        Sides(far, 1);
        for (var i = 0; i < bunches; i++)
        {
            // Only the tips of the leaves stick out, so that the hedge doesn't look perfectly straight.
            var at = new Vector3(((i + 0.5f) / bunches - 0.5f) * length, height - 0.22f, (i % 2 - 0.5f) * 0.35f);
            Foliage.Card(
                near,
                FoliageTexture.Leaves,
                at,
                new(0.42f, 0f, (random.NextSingle() - 0.5f) * 0.3f),
                new(0f, 0.36f, 0f),
                Hedges * 0.95f,
                Hedges * 1.1f,
                Vector3.UnitY
            );
        }
        var solid = new Bounds(new(0f, height / 2f, 0f), new(length, height, depth));
        return SceneryModel.From("Hedge", near, solid) with
        {
            SimplifiedModel = SceneryModel.From("Hedge", far, solid),
            DetailDistance = 40f,
        };

        // Covers all sides with the same picture of leaves, repeated along the hedge.
        void Sides(MeshBuilder builder, int repeats)
        {
            const float x = length / 2f;
            const float z = depth / 2f;
            for (var i = 0; i < repeats; i++)
            {
                var (from, to) = (-x + i * length / repeats, -x + (i + 1) * length / repeats);
                Side(builder, new(from, -0.4f, -z), new(from, height, -z), new(to, height, -z), new(to, -0.4f, -z), -Vector3.UnitZ);
                Side(builder, new(to, -0.4f, z), new(to, height, z), new(from, height, z), new(from, -0.4f, z), Vector3.UnitZ);
                Side(builder, new(from, height, -z), new(from, height, z), new(to, height, z), new(to, height, -z), Vector3.UnitY);
            }
            // The open ends aren't noticeable from afar.
            if (repeats == 1)
                return;
            Side(builder, new(-x, -0.4f, z), new(-x, height, z), new(-x, height, -z), new(-x, -0.4f, -z), -Vector3.UnitX);
            Side(builder, new(x, -0.4f, -z), new(x, height, -z), new(x, height, z), new(x, -0.4f, z), Vector3.UnitX);
        }

        static void Side(MeshBuilder builder, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal)
        {
            var light = Vector3.Normalize(normal + Vector3.UnitY * 0.5f);
            int Corner(Vector3 at, float u, float v)
            {
                builder.Color = Hedges * (at.Y > 0f ? 1.12f : 0.8f);
                return builder.Vertex(at, light, FoliageTexture.Thicket.At(u, v));
            }
            builder.Quad(Corner(a, 0f, 1f), Corner(b, 0f, 0f), Corner(c, 1f, 0f), Corner(d, 1f, 1f));
        }
    }

    /// <summary>
    /// Adds tufts of grass along both sides of a road. The tufts of each stretch share a mesh that is drawn only at short distances.
    /// </summary>
    public static void SowVerges(Terrain terrain, RoadLine line, Transform parent, int seed = 2)
    {
        const int samplesPerStretch = 8;
        const float clearance = 1.9f;
        var random = new Random(seed);
        for (var first = 0; first < line.Samples.Length; first += samplesPerStretch)
        {
            var builder = new MeshBuilder("Plant");
            var middle = line[first + samplesPerStretch / 2].Position;
            for (var i = first; i < Math.Min(first + samplesPerStretch, line.Samples.Length); i++)
                foreach (var sign in (float[])[-1f, 1f])
                {
                    // Groups close to the road, where they are most visible, and single tufts behind them.
                    for (var group = 0; group < 3; group++)
                        Sow(i, sign, random.NextSingle() * 2.6f, count: 4);
                    for (var single = 0; single < 3; single++)
                        Sow(i, sign, 3f + random.NextSingle() * 5f, count: 1);
                }
            if (builder.TriangleCount == 0)
                continue;
            (SceneryModel.From("Grass", builder) with { MaxDistance = GrassMaxDistance, CastsShadow = false }).Place(parent, middle);

            // The first tuft stands in the middle of its group, and is usually the tallest.
            void Sow(int index, float sign, float distance, int count)
            {
                var sample = line.Samples[index];
                var along = (random.NextSingle() - 0.5f) * 3.4f;
                for (var tuft = 0; tuft < count; tuft++)
                {
                    var (aside, ahead) = tuft == 0 ? (0f, 0f) : ((random.NextSingle() - 0.5f) * 0.8f, (random.NextSingle() - 0.5f) * 1.7f);
                    var (size, turn, shade) = (
                        (tuft == 0 ? 0.42f : 0.28f) + random.NextSingle() * 0.2f,
                        (random.NextSingle() - 0.5f) * 1.6f,
                        0.94f + random.NextSingle() * 0.12f
                    );
                    var beside = sign * (sample.Width / 2f + clearance + MathF.Max(distance + aside, 0f));
                    var position = sample.At(beside) + sample.Forward * (along + ahead);
                    if (
                        (sign > 0f ? sample.Design.RightGround : sample.Design.LeftGround) != Ground.Grass
                        || sample.Design.Cover != RoadCover.None
                    )
                        continue;
                    if (terrain.DistanceToRoad(position.X, position.Z) < clearance - 0.3f || terrain.SnowAt(position) > 0.4f)
                        continue;
                    Tuft(
                        builder,
                        position with { Y = terrain.SurfaceAt(sample, beside, position) } - middle,
                        size,
                        Vector3.Transform(sample.Right, Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn)) * new Vector3(1f, 0f, 1f),
                        Terrain.GrassAt(position) * shade
                    );
                }
            }
        }
    }

    /// <summary>Adds a picture of many blades of grass that faces along the road. Its lower edge has the color of the ground.</summary>
    static void Tuft(MeshBuilder builder, Vector3 foot, float size, Vector3 across, Color color) =>
        Foliage.Card(
            builder,
            FoliageTexture.Blades,
            foot + Vector3.UnitY * size * 0.42f,
            across * size * 1.1f,
            Vector3.UnitY * size / 2f,
            color,
            color * 1.3f,
            Vector3.UnitY
        );
}
