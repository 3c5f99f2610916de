using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>
/// Broadleaves and conifers. Near, their crowns are bunches of leaves around a dark core; from afar, a few triangles of
/// the same shape and colour.
/// </summary>
static class Trees
{
    const int Variants = 4;

    static readonly Color Bark = new(0.36f, 0.3f, 0.24f);
    static readonly Color[] Leaves = [new(0.37f, 0.45f, 0.2f), new(0.44f, 0.49f, 0.21f), new(0.31f, 0.4f, 0.2f), new(0.5f, 0.48f, 0.22f)];
    static readonly Color[] Needles = [new(0.29f, 0.4f, 0.25f), new(0.26f, 0.37f, 0.26f), new(0.33f, 0.42f, 0.25f), new(0.27f, 0.38f, 0.23f)];

    static readonly Lazy<SceneryModel[]> broadleaves = new(() => [.. Enumerable.Range(0, Variants).Select(Broadleaf)]), conifers = new(() => [.. Enumerable.Range(0, Variants).Select(Conifer)]);

    public static SceneryModel[] Broadleaves => broadleaves.Value;
    public static SceneryModel[] Conifers => conifers.Value;

    static SceneryModel Broadleaf(int variant)
    {
        const int bunches = 20;
        var random = new Random(variant + 10);
        var height = 7f + variant * 1.1f;
        var crown = new Vector3(0f, height * 0.66f, 0f);
        var lumps = new List<(Vector3 Centre, Vector3 Size)> { (crown + new Vector3(0f, height * 0.1f, 0f), new(height * 0.5f, height * 0.5f, height * 0.5f)) };
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos((i + random.NextSingle() * 0.5f) * MathF.Tau / 4f);
            var aside = height * (0.17f + random.NextSingle() * 0.06f);
            lumps.Add((crown + new Vector3(cos * aside, height * (random.NextSingle() * 0.2f - 0.14f), sin * aside), new Vector3(0.4f, 0.33f, 0.4f) * height * (0.85f + random.NextSingle() * 0.3f)));
        }

        var near = new MeshBuilder("Plant");
        Trunk(near, height * 0.62f, 0.03f * height, sides: 7);
        var seed = variant * 9;
        foreach (var (centre, size) in lumps)
        {
            Foliage.Lump(near, centre, size * 0.84f, Leaves[variant] * 0.6f, seed++, segments: 7, rings: 4);
            for (var i = 0; i < bunches; i++)
            {
                // Evenly over the ball, from the lowest to the highest bunch.
                var up = 1f - 2f * (i + 0.5f) / bunches;
                var (sin, cos) = MathF.SinCos(i * 2.39996f + seed);
                var outwards = new Vector3(cos * MathF.Sqrt(1f - up * up), up, sin * MathF.Sqrt(1f - up * up));
                var at = centre + outwards * size * 0.46f;
                var shade = 0.78f + 0.3f * Math.Clamp((at.Y - height * 0.4f) / (height * 0.55f), 0f, 1f) + (random.NextSingle() - 0.5f) * 0.14f;
                Foliage.Card(near, "Leaves", at, outwards, size.X * (0.52f + random.NextSingle() * 0.16f), random, Leaves[variant] * shade, crown);
            }
        }

        var far = new MeshBuilder("Plant");
        Trunk(far, height * 0.5f, 0.035f * height, sides: 3);
        foreach (var (centre, size) in lumps) FewCards(far, centre, size * 1.25f, 3);
        Foliage.Lump(far, crown, new Vector3(0.5f, 0.46f, 0.5f) * height, Leaves[variant] * 0.66f, seed, segments: 6, rings: 3);
        var farthest = new MeshBuilder("Plant");
        Trunk(farthest, height * 0.4f, 0.04f * height, sides: 3);
        FewCards(farthest, crown, new Vector3(0.84f) * height, 4);
        return Finish("Tree", near, far, farthest);

        // Large bunches, upright: enough for a leafy outline.
        void FewCards(MeshBuilder builder, Vector3 centre, Vector3 size, int count)
        {
            for (var i = 0; i < count; i++)
            {
                var (sin, cos) = MathF.SinCos((i + variant * 0.3f) * MathF.PI / count);
                Foliage.Both(builder.Slot("Leaves"), centre, new Vector3(cos, 0f, sin) * size.X / 2f, Vector3.UnitY * size.Y / 2f, Leaves[variant] * 0.8f, Leaves[variant] * 1.08f, Vector3.UnitY);
            }
        }
    }

    static SceneryModel Conifer(int variant)
    {
        const int tiers = 10, twigs = 7;
        var random = new Random(variant + 30);
        var height = 9.5f + variant * 1.4f;
        var radius = height * (0.2f + variant % 2 * 0.04f);
        var near = new MeshBuilder("Plant");
        Trunk(near, height * 0.9f, 0.018f * height, sides: 6);
        Outlines(near, 3, 0.85f);
        for (var tier = 0; tier < tiers; tier++)
        {
            var part = (float)tier / tiers;
            var (at, reach) = (height * (0.2f + 0.78f * part), radius * (1.08f - part) * (0.9f + random.NextSingle() * 0.2f));
            for (var twig = 0; twig < twigs; twig++)
            {
                var (sin, cos) = MathF.SinCos((twig + tier * 0.4f + random.NextSingle() * 0.3f) * MathF.Tau / twigs);
                Vector3 along = new(cos, -0.62f + part * 0.25f, sin), aside = new(-sin, 0f, cos);
                Foliage.Twig(near, new(0f, at, 0f), along * reach, aside * reach * 0.6f, Needles[variant] * (0.85f + 0.35f * part + (random.NextSingle() - 0.5f) * 0.16f));
            }
        }

        var far = new MeshBuilder("Plant");
        Trunk(far, height * 0.25f, 0.025f * height, sides: 3);
        Outlines(far, 3, 1f);
        var farthest = new MeshBuilder("Plant");
        Outlines(farthest, 2, 1.05f);
        return Finish("Conifer", near, far, farthest);

        // Pictures of the whole tree that cross in its trunk.
        void Outlines(MeshBuilder builder, int count, float wide)
        {
            for (var i = 0; i < count; i++)
            {
                var (sin, cos) = MathF.SinCos((i + 0.2f) * MathF.PI / count);
                Foliage.Both(builder.Slot("Conifer"), new(0f, height * 0.56f, 0f), new Vector3(cos, 0f, sin) * radius * 1.1f * wide, new(0f, height * 0.46f, 0f), Needles[variant] * 0.85f, Needles[variant] * 1.2f, Vector3.UnitY);
            }
        }
    }

    static SceneryModel Finish(string name, MeshBuilder near, MeshBuilder far, MeshBuilder farthest)
    {
        var trunk = new Bounds(new(0f, 1.5f, 0f), new(0.5f, 3f, 0.5f));
        return SceneryModel.From(name, near, trunk) with { FromAfar = SceneryModel.From(name, far, trunk), InBackground = SceneryModel.From(name, farthest) };
    }

    static void Trunk(MeshBuilder builder, float height, float radius, int sides)
    {
        builder.Slot("Plant");
        for (var side = 0; side < sides; side++)
        {
            int At(int at, float up, float thick)
            {
                var (sin, cos) = MathF.SinCos(at * MathF.Tau / sides);
                builder.Color = Bark * (0.8f + 0.2f * MathF.Sin(at % sides * 2.1f));
                return builder.Vertex(new(cos * radius * thick, up, sin * radius * thick), new(cos, 0f, sin));
            }
            // Only near trunks widen towards the ground.
            var knee = sides > 3 ? height * 0.12f : -0.6f;
            if (sides > 3) builder.Quad(At(side, -0.6f, 1.5f), At(side, knee, 1f), At(side + 1, knee, 1f), At(side + 1, -0.6f, 1.5f));
            builder.Quad(At(side, knee, 1f), At(side, height, 0.45f), At(side + 1, height, 0.45f), At(side + 1, knee, 1f));
        }
    }
}
