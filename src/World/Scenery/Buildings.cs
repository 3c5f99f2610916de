using System.Numerics;

namespace ZarnWorld;

/// <summary>Houses, shops, warehouses and towers. Their doors face −z.</summary>
public static partial class Buildings
{
    const int Variants = 4;

    /// <summary>Height of one story of a house or a shop, in meters.</summary>
    const float Floor = 2.9f;

    /// <summary>Width of wall for each window of a house, in meters.</summary>
    const float Bay = 2.75f;

    static readonly Color[] Plaster =
    [
        new(0.86f, 0.8f, 0.69f),
        new(0.76f, 0.6f, 0.47f),
        new(0.82f, 0.83f, 0.82f),
        new(0.68f, 0.72f, 0.66f),
    ];
    static readonly Color[] Tiles = [new(0.52f, 0.24f, 0.17f), new(0.3f, 0.29f, 0.31f), new(0.44f, 0.28f, 0.2f), new(0.25f, 0.28f, 0.33f)];
    static readonly Color[] Signs = [new(0.85f, 0.3f, 0.12f), new(0.12f, 0.42f, 0.62f), new(0.15f, 0.48f, 0.3f), new(0.62f, 0.16f, 0.32f)];
    static readonly Color Stone = new(0.5f, 0.49f, 0.47f);
    static readonly Color White = new(0.92f, 0.9f, 0.85f);
    static readonly Color Door = new(0.3f, 0.2f, 0.14f);

    static readonly Lazy<SceneryModel[]> houses = MakeVariants(House);
    static readonly Lazy<SceneryModel[]> backRowHouses = MakeVariants(MakeBackRowHouse);
    static readonly Lazy<SceneryModel[]> warehouses = MakeVariants(Warehouse);
    static readonly Lazy<SceneryModel[]> towers = new(static () => [.. Enumerable.Range(0, 2 * Variants).Select(Tower)]);

    public static SceneryModel[] Houses => houses.Value;
    public static SceneryModel[] Towers => towers.Value;

    /// <summary>Houses that stand behind others, so that little more than their roofs is visible.</summary>
    public static SceneryModel[] BackRowHouses => backRowHouses.Value;

    public static SceneryModel[] Warehouses => warehouses.Value;

    static Lazy<SceneryModel[]> MakeVariants(Func<int, SceneryModel> make) => new(() => [.. Enumerable.Range(0, Variants).Select(make)]);

    static SceneryModel House(int variant)
    {
        const float depth = 8f;
        const float roof = 3f;
        const float plinth = 0.3f;
        const float eaves = 0.5f;
        var (width, floors) = (9f + variant % 2 * 2f, 1 + (variant + 1) / 2 % 2);
        var wall = plinth + floors * Floor;
        var (x, z) = (width / 2f, depth / 2f);
        var builder = new MeshBuilder("Paint") { Color = Stone };
        builder.Block(new(0f, plinth / 2f - 0.4f, 0f), new(width + 0.12f, plinth + 0.8f, depth + 0.12f));
        Facade(builder, "Facade", Plaster[variant], new(-x, plinth, -z), new(x, wall, z), floors, Bay, glassBehind: 0.25f);

        builder.Slot("Paint").Color = Plaster[variant] * 0.95f;
        builder.Face(new(-x, wall, z), new(-x, wall + roof, 0f), new(-x, wall, -z));
        builder.Face(new(x, wall, -z), new(x, wall + roof, 0f), new(x, wall, z));
        // The two slopes overhang the walls.
        builder.Color = Tiles[variant];
        var fall = eaves * roof / z;
        foreach (var side in (float[])[-1f, 1f])
        {
            var up = Vector3.UnitY * 0.16f;
            Vector3 a = new(side * (x + eaves), wall - fall, side * (z + eaves));
            Vector3 b = new(side * (x + eaves), wall + roof, 0f);
            Vector3 c = new(-side * (x + eaves), wall + roof, 0f);
            Vector3 d = new(-side * (x + eaves), wall - fall, side * (z + eaves));
            builder.Face(a + up, b + up, c + up, d + up);
            builder.Color = White * 0.85f;
            builder.Face(d, c, b, a);
            builder.Face(a, a + up, d + up, d);
            // Edges of both slopes at the gables.
            builder.Face(b, b + up, a + up, a);
            builder.Face(d, d + up, c + up, c);
            builder.Color = Tiles[variant];
        }
        builder.Color = new(0.5f, 0.3f, 0.24f);
        builder.Block(new(width * 0.25f, wall + roof * 0.8f, 1f), new(0.7f, 1.8f, 0.7f));
        builder.Color = White;
        builder.Block(new(0f, 1.2f, -z), new(1.5f, 2.5f, 0.14f));
        builder.Color = Door;
        builder.Front(new(0f, 1.15f, -z - 0.09f), 1.1f, 2.2f);
        builder.Color = Stone;
        builder.Block(new(0f, -0.2f, -z - 0.5f), new(1.8f, 0.6f, 1f));
        return SceneryModel.From("House", builder, new(new(0f, wall / 2f, 0f), new(width, wall, depth)));
    }

    static SceneryModel MakeBackRowHouse(int variant)
    {
        const float depth = 11f;
        const float roof = 3.4f;
        const float z = depth / 2f;
        var (width, floors) = (12f + variant % 2 * 3f, 2 + variant % 3);
        var (x, wall) = (width / 2f, floors * Floor);
        var builder = new MeshBuilder("Paint") { Color = Plaster[(variant + 2) % Variants] * 0.92f };
        Facade(builder, "Facade", Plaster[(variant + 2) % Variants], new(-x, 0f, -z), new(x, wall, z), floors, Bay, glassBehind: 0.25f);
        builder.Slot("Paint");
        builder.Face(new(-x, wall, z), new(-x, wall + roof, 0f), new(-x, wall, -z));
        builder.Face(new(x, wall, -z), new(x, wall + roof, 0f), new(x, wall, z));
        builder.Color = Tiles[variant];
        builder.Face(new(-x, wall, -z), new(-x, wall + roof, 0f), new(x, wall + roof, 0f), new(x, wall, -z));
        builder.Face(new(x, wall, z), new(x, wall + roof, 0f), new(-x, wall + roof, 0f), new(-x, wall, z));
        builder.Color = new(0.5f, 0.3f, 0.24f);
        builder.Block(new(width * 0.25f, wall + roof * 0.8f, 1f), new(0.8f, 2f, 0.8f));
        return SceneryModel.From("Back", builder, new(new(0f, wall / 2f, 0f), new(width, wall, depth)));
    }

    static SceneryModel Warehouse(int variant)
    {
        var (width, depth, height) = (26f, 17f, 7f + variant % 2 * 2f);
        var (x, z) = (width / 2f, depth / 2f);
        var builder = new MeshBuilder("Metal") { Color = Plaster[(variant + 2) % Variants] };
        builder.Walls(new(-x, -0.8f, -z), new(x, height, z), new(3f, 1f, 2f));
        builder.Slot("Paint").Color = new(0.36f, 0.38f, 0.41f);
        builder.TaperedBox(new(0f, height + 0.7f, 0f), new(width + 0.6f, 1.4f, depth + 0.6f), new(1f, 0.12f));
        foreach (var at in (float[])[-8f, 0f, 8f])
        {
            builder.Color = White;
            builder.Front(new(at, 2.2f, -z - 0.05f), 5f, 4.6f);
            builder.Color = Signs[variant];
            builder.Front(new(at, 2.1f, -z - 0.1f), 4.6f, 4.4f);
        }
        builder.Slot("Windows").Color = Color.White;
        foreach (var at in (float[])[-8f, 0f, 8f])
            builder.Front(new(at, height - 1.1f, -z - 0.05f), 4f, 0.8f);
        return SceneryModel.From("Warehouse", builder, new(new(0f, height / 2f, 0f), new(width, height, depth)));
    }

    static SceneryModel Tower(int variant)
    {
        const float floor = 3.3f;
        const float ground = 3.9f;
        const float depth = 15f;
        const float z = depth / 2f;
        var (width, floors) = (16f + variant % 2 * 5f, 9 + variant % Variants * 4);
        var (x, height) = (width / 2f, floors * floor);
        var wall = variant < Variants ? Plaster[(variant + 2) % Variants] : Fronts[variant - Variants];
        var builder = new MeshBuilder("Paint") { Color = Stone };
        builder.Walls(new(-x - 0.15f, -2f, -z - 0.15f), new(x + 0.15f, 0.2f, z + 0.15f));
        Facade(builder, "High facade", wall, new(-x, 0f, -z), new(x, height, z), floors, 3f, glassBehind: 0.45f);
        builder.Slot("Paint").Color = Stone * 0.8f;
        builder.Walls(new(-x - 0.06f, 0f, -z - 0.06f), new(x + 0.06f, ground, z + 0.06f));
        ShopFronts.Row(builder, x - 0.2f, 0.4f, ground - 0.1f, -z - 0.1f, shops: width > 18f ? 4 : 3, variant * 5 + 4);
        builder.Slot("Paint").Color = wall * 0.8f;
        builder.Block(new(0f, height + 0.2f, 0f), new(width + 0.5f, 0.9f, depth + 0.5f));
        builder.Block(new(width * 0.2f, height + 1.6f, 0f), new(width * 0.35f, 2.4f, depth * 0.4f));
        return SceneryModel.From("Tower", builder, new(new(0f, height / 2f, 0f), new(width, height, depth)));
    }

    /// <summary>Adds four walls whose windows are holes, with glass behind them.</summary>
    /// <param name="glassBehind">
    /// Distance from wall to glass, in meters: large enough that the glass doesn't flicker through from afar.
    /// </param>
    internal static void Facade(
        MeshBuilder builder,
        string slot,
        Color color,
        Vector3 low,
        Vector3 high,
        int floors,
        float bay,
        float glassBehind
    )
    {
        float Times(float length) => MathF.Round(length / bay) / FacadeTextures.WindowsPerSide;
        builder.Slot(slot).Color = color;
        builder.Walls(low, high, new(Times(high.X - low.X), floors / (float)FacadeTextures.WindowsPerSide, Times(high.Z - low.Z)));
        var inward = new Vector3(glassBehind, 0f, glassBehind);
        builder.Slot("Rooms").Color = Color.White;
        builder.Walls(
            low + inward,
            high - inward,
            new(Times(high.X - low.X), floors / (float)FacadeTextures.WindowsPerSide, Times(high.Z - low.Z))
        );
    }
}
