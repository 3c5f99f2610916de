/*
 * Builds four variants each of trees, pines, bushes, rocks and grass tufts, a kind at a time when
 * its property is first read. Trees, bushes and rocks are put together from Lump, an uneven ball;
 * pines are stacked ragged cones, and both kinds of tree stand on a Trunk. Unevenness comes from
 * noise and from random numbers seeded by the variant, so a variant keeps its shape. Shading is
 * painted into the corner colours, dark low down and bright at the top, which is why the colour is
 * set before each corner is added.
 */
using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Trees, bushes, rocks and grass; a few of each kind, so that no two neighbours are alike.</summary>
static class Plants
{
    const int Variants = 4;

    static readonly Color Bark = new(0.32f, 0.25f, 0.19f);
    static readonly Color[] Leaves = [new(0.27f, 0.4f, 0.14f), new(0.34f, 0.44f, 0.15f), new(0.22f, 0.35f, 0.15f), new(0.42f, 0.44f, 0.16f)];

    static readonly Lazy<SceneryModel[]> broadleaves = Several(Broadleaf), pines = Several(Pine), bushes = Several(Bush), rocks = Several(Rock), tufts = Several(Tuft);

    public static SceneryModel[] Broadleaves => broadleaves.Value;
    public static SceneryModel[] Pines => pines.Value;
    public static SceneryModel[] Bushes => bushes.Value;
    public static SceneryModel[] Rocks => rocks.Value;
    public static SceneryModel[] Tufts => tufts.Value;

    static Lazy<SceneryModel[]> Several(Func<int, SceneryModel> make) => new(() => [.. Enumerable.Range(0, Variants).Select(make)]);

    static SceneryModel Broadleaf(int variant)
    {
        // The seed fixes the shape, but so does the order of the draws: an added or moved
        // NextSingle changes the lumps that follow.
        var random = new Random(variant + 10);
        var builder = new MeshBuilder("Plant");
        var height = 6.5f + variant * 0.9f;
        Trunk(builder, height * 0.55f, 0.26f);
        var crown = height * 0.62f;
        // The crown hides the open end of the trunk: in variant 0 the trunk ends near 3.6 m, while
        // this lump begins near 1.9 m.
        Lump(builder, new(0f, crown + 0.5f, 0f), new(4f, 5.2f, 4f), Leaves[variant], variant);
        for (var i = 0; i < 3; i++)
        {
            // Each lump starts from its own third of the circle and moves on by at most 0.6 of a
            // third, so neighbours stay at least 48 degrees apart.
            var (sin, cos) = MathF.SinCos((i + random.NextSingle() * 0.6f) * MathF.Tau / 3f);
            Lump(builder, new(cos * 1.5f, crown + random.NextSingle() * 2.2f - 0.9f, sin * 1.5f), new(2.9f, 3.3f, 2.9f), Leaves[variant], variant * 7 + i + 1);
        }
        // Only the trunk is solid, not the crown.
        return SceneryModel.From("Tree", builder, new(new(0f, 1.5f, 0f), new(0.5f, 3f, 0.5f)));
    }

    static SceneryModel Pine(int variant)
    {
        const int sides = 8;
        var builder = new MeshBuilder("Plant");
        var height = 8f + variant * 1.2f;
        Trunk(builder, height * 0.3f, 0.2f);
        for (var tier = 0; tier < 4; tier++)
        {
            // Each tier starts below the tip of the one beneath, so the trunk does not show
            // between them: on the 8 m pine the first spans 1.28 to 3.68 m and the second begins
            // at 2.8 m. The last tip is at the full height.
            var (low, high) = (height * (0.16f + tier * 0.19f), height * (0.46f + tier * 0.18f));
            var radius = 2.1f * (1f - tier * 0.21f);
            for (var side = 0; side < sides; side++)
            {
                Vector3 Rim(int at)
                {
                    var (sin, cos) = MathF.SinCos((at + tier * 0.5f) * MathF.Tau / sides);
                    // The remainder gives corner 8 the same noise as corner 0, which closes the
                    // ring. The drop of the odd corners closes too only as long as `sides` is
                    // even.
                    var ragged = radius * (1f + 0.16f * Noise.At(at % sides * 1.7f, tier * 3.1f + variant * 5f));
                    return new(cos * ragged, low - 0.25f * (at % 2), sin * ragged);
                }
                var (a, b, top) = (Rim(side), Rim(side + 1), new Vector3(0f, high, 0f));
                int Corner(Vector3 place, float shade)
                {
                    builder.Color = new(0.15f * shade, 0.27f * shade, 0.14f * shade);
                    // Tilts the normal upwards and outwards at the rim; at the tip x and z are 0,
                    // so it points straight up.
                    return builder.Vertex(place, Vector3.Normalize(place with { Y = radius * 0.6f }));
                }
                builder.Triangle(Corner(b, 0.75f), Corner(a, 0.75f), Corner(top, 1.35f));
            }
        }
        return SceneryModel.From("Pine", builder, new(new(0f, 1.5f, 0f), new(0.4f, 3f, 0.4f)));
    }

    static SceneryModel Bush(int variant)
    {
        var builder = new MeshBuilder("Plant");
        for (var i = 0; i < 3; i++) Lump(builder, new(i * 0.7f - 0.7f, 0.4f, i % 2 * 0.4f), new(1.5f, 1.2f + 0.3f * (i % 2), 1.4f), Leaves[(variant + 1) % Leaves.Length], variant * 5 + i, segments: 7, rings: 4);
        return SceneryModel.From("Bush", builder);
    }

    static SceneryModel Rock(int variant)
    {
        var builder = new MeshBuilder("Rock");
        Lump(builder, new(0f, 0.3f, 0f), new(1.7f, 1.2f, 1.3f), new(0.5f, 0.49f, 0.46f), variant * 3, segments: 7, rings: 4, ragged: 0.34f);
        return SceneryModel.From("Rock", builder, new(new(0f, 0.35f, 0f), new(1.2f, 0.8f, 0.9f)));
    }

    /// <summary>A handful of blades, each one triangle that is seen from both sides.</summary>
    static SceneryModel Tuft(int variant)
    {
        var random = new Random(variant + 50);
        var builder = new MeshBuilder("Plant");
        for (var i = 0; i < 9; i++)
        {
            var foot = new Vector3(random.NextSingle() - 0.5f, 0f, random.NextSingle() - 0.5f) * 0.8f;
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var aside = new Vector3(cos, 0f, sin) * 0.045f;
            // The tip leans 0.16 m at right angles to the blade's width and ends 0.28 to 0.53 m
            // up.
            var top = foot + new Vector3(sin * 0.16f, 0.28f + random.NextSingle() * 0.25f, -cos * 0.16f);
            int Corner(Vector3 place, float shade)
            {
                builder.Color = new(0.25f * shade, 0.33f * shade, 0.12f * shade);
                // With an upward normal on shared corners, both sides of a blade are lit alike,
                // whichever way it is turned.
                return builder.Vertex(place, Vector3.UnitY);
            }
            var (a, b, c) = (Corner(foot - aside, 0.7f), Corner(foot + aside, 0.7f), Corner(top, 1.35f));
            builder.Triangle(a, b, c);
            builder.Triangle(b, a, c);
        }
        return SceneryModel.From("Grass", builder) with { CastsShadow = false };
    }

    /// <summary>
    /// Starts 0.4 m below ground and narrows from 1.3 to 0.6 of the radius. The top is left open,
    /// so it has to end inside the foliage.
    /// </summary>
    static void Trunk(MeshBuilder builder, float height, float radius)
    {
        const int sides = 6;
        for (var side = 0; side < sides; side++)
        {
            Vector3 At(int at, float up, float thick)
            {
                var (sin, cos) = MathF.SinCos(at * MathF.Tau / sides);
                return new(cos * radius * thick, up, sin * radius * thick);
            }
            builder.Color = Bark;
            builder.Face(At(side, -0.4f, 1.3f), At(side, height, 0.6f), At(side + 1, height, 0.6f), At(side + 1, -0.4f, 1.3f));
        }
    }

    /// <summary>An uneven ball, dark below and bright above, as a crown or a stone is.</summary>
    static void Lump(MeshBuilder builder, Vector3 centre, Vector3 size, Color color, int seed, int segments = 8, int rings = 5, float ragged = 0.22f)
    {
        var corners = new int[(rings + 1) * (segments + 1)];
        for (var ring = 0; ring <= rings; ring++)
            for (var s = 0; s <= segments; s++)
            {
                var (up, level) = MathF.SinCos((ring / (float)rings - 0.5f) * MathF.PI);
                // The remainder puts the extra last column back on the first, which closes the
                // ball. Half a step per ring staggers the corners.
                var (sin, cos) = MathF.SinCos((s % segments + ring * 0.5f) * MathF.Tau / segments);
                var way = new Vector3(level * cos, up, level * sin);
                var isPole = ring == 0 || ring == rings;
                // The corners of a pole must meet in one point; noise differs from corner to
                // corner and would pull them apart.
                var bulge = 1f + ragged * (isPole ? 0f : Noise.At(s % segments * 1.9f + seed * 7.3f, ring * 2.3f + seed));
                // Dividing by `ragged` gives the bare noise back, so bulges brighten and hollows
                // darken equally on smooth and rough lumps; `ragged` must not be 0. Without noise
                // the shade runs from 0.62 at the bottom to 1.1 at the top.
                var shade = 0.62f + 0.48f * (up * 0.5f + 0.5f) + 0.14f * (bulge - 1f) / ragged;
                builder.Color = new(color.R * shade, color.G * shade, color.B * shade);
                // Dividing by the size gives the normal of a stretched ball: on a flat lump it
                // leans more to the upright.
                corners[ring * (segments + 1) + s] = builder.Vertex(centre + way * size * 0.5f * bulge, Vector3.Normalize(way / size));
            }
        for (var ring = 0; ring < rings; ring++)
            for (var s = 0; s < segments; s++)
            {
                var v = ring * (segments + 1) + s;
                builder.Quad(corners[v], corners[v + segments + 1], corners[v + segments + 2], corners[v + 1]);
            }
    }
}
