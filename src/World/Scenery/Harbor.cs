using System.Numerics;

namespace ZarnWorld;

/// <summary>Scenery for a town's waterfront: a lighthouse, ships and containers.</summary>
public static class Harbor
{
    static readonly Color White = new(0.92f, 0.91f, 0.87f);
    static readonly Color Red = new(0.74f, 0.16f, 0.12f);
    static readonly Color Hull = new(0.13f, 0.2f, 0.3f);
    static readonly Color Stone = new(0.56f, 0.54f, 0.5f);
    static readonly Color[] Paints =
    [
        new(0.8f, 0.32f, 0.14f),
        new(0.16f, 0.42f, 0.62f),
        new(0.86f, 0.68f, 0.2f),
        new(0.2f, 0.5f, 0.36f),
        new(0.62f, 0.62f, 0.6f),
    ];

    static readonly Lazy<SceneryModel> lighthouse = new(MakeLighthouse);
    static readonly Lazy<SceneryModel> freighter = new(MakeFreighter);
    static readonly Lazy<SceneryModel[]> stacks = new(() => [.. Enumerable.Range(0, 3).Select(MakeStack)]);
    static readonly Lazy<SceneryModel[]> boats = new(() => [.. Enumerable.Range(0, 2).Select(MakeBoat)]);

    /// <summary>A lighthouse on a heap of rocks in the water, 31 meters high.</summary>
    public static SceneryModel Lighthouse => lighthouse.Value;

    /// <summary>A loaded container ship, 84 meters along z.</summary>
    public static SceneryModel Freighter => freighter.Value;

    /// <summary>Containers, stacked one, two and three high.</summary>
    public static SceneryModel[] Stacks => stacks.Value;

    /// <summary>Sailboats.</summary>
    public static SceneryModel[] Boats => boats.Value;

    static SceneryModel MakeLighthouse()
    {
        const float foot = 3.4f;
        const float top = 2.2f;
        const float height = 24f;
        const int bands = 5;
        var builder = new MeshBuilder("Rock");
        Stones.Add(builder, new(0f, 0f, 0f), new(22f, 6f, 20f), Stones.Gray, 4, sides: 9, layers: 2);
        builder.Slot("Paint");
        for (var band = 0; band < bands; band++)
        {
            var (low, high) = (float.Lerp(foot, top, band / (float)bands), float.Lerp(foot, top, (band + 1f) / bands));
            builder.Color = band % 2 == 0 ? Red : White;
            builder.TaperedBox(new(0f, 2f + (band + 0.5f) * height / bands, 0f), new(2f * low, height / bands, 2f * low), new(high / low));
        }
        builder.Color = Stone * 0.6f;
        builder.Box(new(0f, height + 2.2f, 0f), new(6.4f, 0.5f, 6.4f));
        builder.Slot("Lamp").Color = Color.White;
        builder.Walls(new(-1.5f, height + 2.4f, -1.5f), new(1.5f, height + 5f, 1.5f));
        builder.Slot("Paint").Color = Red;
        builder.TaperedBox(new(0f, height + 6f, 0f), new(4f, 2f, 4f), new(0.05f, 0.05f));
        return SceneryModel.From("Lighthouse", builder);
    }

    static SceneryModel MakeFreighter()
    {
        const float half = 42f;
        const float beam = 7f;
        const float deck = 6f;
        var builder = new MeshBuilder("Paint") { Color = Red * 0.8f };
        foreach (var (low, high, color) in ((float, float, Color)[])[(-1f, 1.2f, Red * 0.7f), (1.2f, deck, Hull)])
        {
            builder.Color = color;
            Vector3 At(float x, float z, float up) => new(x, up, z + (z > half - 1f ? (up - deck) * 0.5f : 0f));
            foreach (var side in (float[])[-1f, 1f])
            {
                Both(
                    At(side * beam, -half, low),
                    At(side * beam, -half, high),
                    At(side * beam, half - 14f, high),
                    At(side * beam, half - 14f, low)
                );
                Both(At(side * beam, half - 14f, low), At(side * beam, half - 14f, high), At(0f, half, high), At(0f, half, low));
            }
            Both(At(-beam, -half, low), At(-beam, -half, high), At(beam, -half, high), At(beam, -half, low));
        }
        builder.Color = Stone * 0.8f;
        builder.Face(
            new(-beam, deck, -half),
            new(-beam, deck, half - 14f),
            new(0f, deck, half),
            new(beam, deck, half - 14f),
            new(beam, deck, -half)
        );
        for (var i = 0; i < 15; i++)
        {
            var (row, up) = (i % 5, i / 5);
            if (up == 2 && row % 2 == 1)
                continue;
            builder.Color = Paints[(i * 3 + up) % Paints.Length];
            builder.Block(new(0f, deck + 1.4f + up * 2.6f, -17f + row * 9f), new(11.5f, 2.6f, 8.4f));
        }
        builder.Color = White;
        builder.Block(new(0f, deck + 6f, -half + 9f), new(12f, 12f, 7f));
        builder.Block(new(0f, deck + 13f, -half + 9.6f), new(14f, 2.4f, 5f));
        builder.Color = Red;
        builder.Block(new(0f, deck + 14f, -half + 3.5f), new(3.4f, 5f, 3.4f));
        builder.Slot("Windows").Color = Color.White;
        foreach (var up in (float[])[3.4f, 6.2f, 9f, 13.1f])
            builder.Walls(new(-6.06f, deck + up, -half + 5.4f), new(6.06f, deck + up + 1f, -half + 12.6f));
        return SceneryModel.From("Freighter", builder);

        void Both(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        {
            builder.Face(a, b, c, d);
            builder.Face(d, c, b, a);
        }
    }

    static SceneryModel MakeStack(int variant)
    {
        const float length = 12f;
        const float wide = 2.5f;
        const float high = 2.6f;
        var builder = new MeshBuilder("Metal");
        for (var row = 0; row < 2; row++)
        for (var up = 0; up <= variant; up++)
        {
            builder.Color = Paints[(variant * 2 + row * 3 + up) % Paints.Length];
            builder.Block(new((up + variant) % 2 * 0.25f, high * (up + 0.5f), (row - 0.5f) * (wide + 0.2f)), new(length, high, wide));
        }
        return SceneryModel.From(
            "Containers",
            builder,
            new(new(0f, high * (variant + 1) / 2f, 0f), new(length, high * (variant + 1), 2f * wide))
        );
    }

    static SceneryModel MakeBoat(int variant)
    {
        var builder = new MeshBuilder("Paint") { Color = variant == 0 ? White : Hull };
        builder.TaperedBox(new(0f, 0.5f, 0f), new(1.8f, 1.4f, 6.4f), new(1.4f, 1.2f));
        builder.Color = White;
        builder.Rod(new(0f, 1f, 0.4f), new(0f, 11f, 0.4f), 0.09f, 0.05f);
        Vector3 foot = new(0f, 2f, 0.3f);
        Vector3 boom = new(0.5f, 2f, -3.4f);
        Vector3 top = new(0f, 10.6f, 0.3f);
        Vector3 bow = new(0f, 1.4f, 3.8f);
        builder.Face(foot, top, boom);
        builder.Face(boom, top, foot);
        builder.Color = variant == 0 ? Red : White * 0.95f;
        builder.Face(foot, bow, top);
        builder.Face(top, bow, foot);
        return SceneryModel.From("Boat", builder);
    }
}
