using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Broadleaf trees and conifers. Up close, a crown is made of bunches of leaves around a dark core. From afar, it's two crossed pictures of
/// the same shape and color.
/// </summary>
public static class Trees
{
    const int Variants = 4;

    /// <summary>
    /// Distance, in meters, beyond which a broadleaf tree is only two pictures. Within the range of shadows, the pictures would visibly
    /// shade each other.
    /// </summary>
    const float BroadleafDetailDistance = 88f;

    /// <summary>Distance, in meters, beyond which a conifer is only two pictures.</summary>
    const float ConiferDetailDistance = 65f;

    static readonly Color Bark = new(0.36f, 0.3f, 0.24f);
    static readonly Color[] Leaves = [new(0.37f, 0.45f, 0.2f), new(0.44f, 0.49f, 0.21f), new(0.31f, 0.4f, 0.2f), new(0.5f, 0.48f, 0.22f)];
    static readonly Color[] Needles =
    [
        new(0.29f, 0.4f, 0.25f),
        new(0.26f, 0.37f, 0.26f),
        new(0.33f, 0.42f, 0.25f),
        new(0.27f, 0.38f, 0.23f),
    ];

    /// <summary>Leaf colors of cherries, copper beeches, black locusts, flowering pears, jacarandas, and lindens.</summary>
    static readonly Color[] StreetLeaves =
    [
        new(0.96f, 0.7f, 0.76f),
        new(0.56f, 0.29f, 0.25f),
        new(0.68f, 0.65f, 0.26f),
        new(0.99f, 0.96f, 0.82f),
        new(0.76f, 0.67f, 0.9f),
        new(0.5f, 0.66f, 0.3f),
    ];

    static readonly Color Frost = new(0.86f, 0.9f, 0.95f);

    static readonly Lazy<SceneryModel[]> broadleaves = MakeVariants(static variant => Broadleaf(variant, Leaves[variant]));
    static readonly Lazy<SceneryModel[]> conifers = MakeVariants(variant => Conifer(variant, Needles[variant]));
    static readonly Lazy<SceneryModel[]> snowyConifers = MakeVariants(variant =>
        Conifer(variant, Color.Lerp(Needles[variant], Frost, 0.62f))
    );
    static readonly Lazy<SceneryModel[][]> streetTrees = new(static () =>
        [
            Broadleaves,
            .. StreetLeaves.Select(static leaves =>
                (SceneryModel[])[.. Enumerable.Range(0, Variants).Select(variant => Broadleaf(variant, leaves * (0.91f + variant * 0.06f)))]
            ),
        ]
    );
    static readonly Lazy<SceneryModel[]> broadleafWoods =
            new(() => [.. Leaves.Where((_, i) => i % 3 == 0).Select(c => Wood(FoliageTexture.BroadleafWood, c))]),
        coniferWoods = new(() => [.. Needles.Take(2).Select(c => Wood(FoliageTexture.ConiferWood, c))]);

    public static SceneryModel[] Broadleaves => broadleaves.Value;

    /// <summary>Kinds of trees for streets. All trees in a street are of the same kind, so that the player recognizes the street.</summary>
    public static IReadOnlyList<IReadOnlyList<SceneryModel>> StreetTrees => streetTrees.Value;

    public static SceneryModel[] Conifers => conifers.Value;
    public static SceneryModel[] SnowyConifers => snowyConifers.Value;

    /// <summary>Several trees in one model, 22 meters wide, for places that the player sees only from afar.</summary>
    public static SceneryModel[] BroadleafWoods => broadleafWoods.Value;

    public static SceneryModel[] ConiferWoods => coniferWoods.Value;

    static Lazy<SceneryModel[]> MakeVariants(Func<int, SceneryModel> make) => new(() => [.. Enumerable.Range(0, Variants).Select(make)]);

    static SceneryModel Broadleaf(int variant, Color leaves)
    {
        var random = new Random(variant + 10);
        var height = 7f + variant * 1.1f;
        var crown = new Vector3(0f, height * 0.66f, 0f);
        var lumps = new List<(Vector3 Center, Vector3 Size)>
        {
            (crown + new Vector3(0f, height * 0.1f, 0f), new(height * 0.5f, height * 0.5f, height * 0.5f)),
        };
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos((i + random.NextSingle() * 0.5f) * MathF.Tau / 4f);
            var aside = height * (0.17f + random.NextSingle() * 0.06f);
            lumps.Add(
                (
                    crown + new Vector3(cos * aside, height * (random.NextSingle() * 0.2f - 0.14f), sin * aside),
                    new Vector3(0.4f, 0.33f, 0.4f) * height * (0.85f + random.NextSingle() * 0.3f)
                )
            );
        }

        var (near, far) = (new MeshBuilder("Plant"), new MeshBuilder("Plant"));
        Trunk(near, height * 0.62f, 0.03f * height);
        for (var i = 0; i < lumps.Count; i++)
        {
            Foliage.Lump(
                near,
                FoliageTexture.Thicket,
                lumps[i].Center,
                lumps[i].Size * 0.9f,
                leaves * 0.9f,
                variant * 9 + i,
                segments: 6,
                rings: 3,
                upwardTilt: Foliage.UpwardTilt
            );
            AddBunches(lumps[i].Center, lumps[i].Size);
        }
        Foliage.Crossed(far, FoliageTexture.Broadleaf, new(0f, -0.2f, 0f), height * 0.98f, height * 1.1f, 2, leaves * 0.92f);
        return Finish("Tree", near, far, BroadleafDetailDistance);

        void AddBunches(Vector3 center, Vector3 size)
        {
            const int count = 8;
            for (var i = 0; i < count; i++)
            {
                // Distribute the bunches evenly over the lump, from top to bottom.
                var up = 1f - 2f * (i + 0.5f) / count;
                var (sin, cos) = MathF.SinCos(i * 2.39996f + center.X * 5f);
                var outward = new Vector3(cos * MathF.Sqrt(1f - up * up), up, sin * MathF.Sqrt(1f - up * up));
                var at = center + outward * size * 0.44f;
                var shade =
                    0.78f + 0.3f * Math.Clamp((at.Y - height * 0.4f) / (height * 0.55f), 0f, 1f) + (random.NextSingle() - 0.5f) * 0.14f;
                Foliage.Bunch(near, at, outward, size.X * (0.72f + random.NextSingle() * 0.16f), random, leaves * shade, crown);
            }
        }
    }

    static SceneryModel Conifer(int variant, Color needles)
    {
        const int tiers = 10;
        const int twigs = 7;
        var random = new Random(variant + 30);
        var height = 9.5f + variant * 1.4f;
        var radius = height * (0.2f + variant % 2 * 0.04f);
        var near = new MeshBuilder("Plant");
        Trunk(near, height * 0.5f, 0.018f * height);
        Outline(near, 0.85f, count: 3);
        for (var tier = 0; tier < tiers; tier++)
        {
            var part = (float)tier / tiers;
            var (at, reach) = (height * (0.2f + 0.78f * part), radius * (1.08f - part) * (0.9f + random.NextSingle() * 0.2f));
            for (var twig = 0; twig < twigs; twig++)
            {
                var (sin, cos) = MathF.SinCos((twig + tier * 0.4f + random.NextSingle() * 0.3f) * MathF.Tau / twigs);
                Vector3 along = new(cos, -0.62f + part * 0.25f, sin);
                Vector3 aside = new(-sin, 0f, cos);
                Foliage.Twig(
                    near,
                    new(0f, at, 0f),
                    along * reach,
                    aside * reach * 0.7f,
                    needles * (0.85f + 0.35f * part + (random.NextSingle() - 0.5f) * 0.16f)
                );
            }
        }

        var far = new MeshBuilder("Plant");
        Outline(far, 1f, count: 2);
        return Finish("Conifer", near, far, ConiferDetailDistance);

        void Outline(MeshBuilder builder, float wide, int count) =>
            Foliage.CrossedSpires(
                builder,
                FoliageTexture.Conifer,
                new(0f, -0.2f, 0f),
                radius * 4.6f * wide,
                height * 1.05f,
                count,
                needles
            );
    }

    static SceneryModel Finish(string name, MeshBuilder near, MeshBuilder far, float detailDistance)
    {
        var trunk = new Bounds(new(0f, 1.5f, 0f), new(0.5f, 3f, 0.5f));
        return SceneryModel.From(name, near, trunk) with
        {
            SimplifiedModel = SceneryModel.From(name, far),
            DetailDistance = detailDistance,
        };
    }

    static SceneryModel Wood(AtlasTile picture, Color color)
    {
        var builder = new MeshBuilder("Plant");
        Foliage.Crossed(builder, picture, new(0f, -0.3f, 0f), 22f, 12.5f, 2, color);
        return SceneryModel.From("Wood", builder) with { IsOneOfMany = true };
    }

    static void Trunk(MeshBuilder builder, float height, float radius)
    {
        const int sides = 5;
        for (var side = 0; side < sides; side++)
        {
            int At(int at, float up, float thickness)
            {
                var (sin, cos) = MathF.SinCos(at * MathF.Tau / sides);
                builder.Color = Bark * (0.8f + 0.2f * MathF.Sin(at % sides * 2.1f));
                return builder.Vertex(
                    new(cos * radius * thickness, up, sin * radius * thickness),
                    new(cos, 0f, sin),
                    FoliageTexture.Plain.At(0.5f, 0.5f)
                );
            }
            builder.Quad(At(side, -0.6f, 1.4f), At(side, height, 0.5f), At(side + 1, height, 0.5f), At(side + 1, -0.6f, 1.4f));
        }
    }
}
