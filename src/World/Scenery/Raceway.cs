using System.Numerics;

namespace ZarnWorld;

/// <summary>Structures of a racetrack: grandstands, pits, tents, boards and flags. All face −z.</summary>
public static class Raceway
{
    public const float StandBlock = 12.2f;

    static readonly Color Steel = new(0.5f, 0.52f, 0.55f);
    static readonly Color White = new(0.9f, 0.9f, 0.88f);
    static readonly Color Dark = new(0.16f, 0.17f, 0.19f);
    static readonly Color[] Paints =
    [
        new(0.85f, 0.3f, 0.12f),
        new(0.12f, 0.42f, 0.66f),
        new(0.95f, 0.74f, 0.15f),
        new(0.14f, 0.5f, 0.34f),
        new(0.62f, 0.14f, 0.3f),
    ];

    static readonly Lazy<SceneryModel> tower = new(MakeTower);
    static readonly Lazy<SceneryModel[]> tents = new(() => [.. Paints.Select(MakeTent)]);
    static readonly Lazy<SceneryModel[]> boards = new(() => [.. Enumerable.Range(0, Paints.Length).Select(MakeBoard)]);
    static readonly Lazy<SceneryModel[]> flags = new(() => [.. Paints.Select(MakeFlag)]);

    /// <summary>The race control tower, 27.5 meters high with its mast.</summary>
    public static SceneryModel Tower => tower.Value;

    public static SceneryModel[] Tents => tents.Value;

    /// <summary>Advertising boards, 4 meters along x.</summary>
    public static SceneryModel[] Boards => boards.Value;

    public static SceneryModel[] Flags => flags.Value;

    /// <summary>Places a grandstand and the sounds of its spectators.</summary>
    public static void PlaceStand(Transform parent, Vector3 foot, float heading = 0f, int blocks = 4)
    {
        var stand = Stand(blocks).Place(parent, foot, heading);
        foreach (var side in (float[])[-0.25f, 0.25f])
            Onlookers.Add(stand.Transform, stand.Transform.TransformPoint(new(side * blocks * StandBlock, 2f, 3f)));
    }

    /// <summary>Makes a roofed grandstand along x.</summary>
    /// <param name="blocks">Number of blocks, each <see cref="StandBlock"/> meters wide.</param>
    public static SceneryModel Stand(int blocks)
    {
        const int rows = 9;
        const float step = 0.85f;
        const float rise = 0.48f;
        const float first = 1.3f;
        const float front = -step / 2f;
        const float back = rows * step;
        const float high = first + rows * rise;
        const float last = high - rise;
        var (width, x) = (blocks * StandBlock, blocks * StandBlock / 2f);
        var builder = new MeshBuilder("Paint");
        for (var row = 0; row < rows; row++)
        {
            var (z, top) = (front + row * step, first + row * rise);
            builder.Slot("Paint").Color = new(0.66f, 0.66f, 0.65f);
            var low = row == 0 ? -0.8f : top - rise;
            builder.Face(new(-x, low, z), new(-x, top, z), new(x, top, z), new(x, low, z));
            builder.Face(new(-x, top, z), new(-x, top, z + step), new(x, top, z + step), new(x, top, z));
            // Each block has two groups of seats, with stairs between them.
            for (var half = 0; half < 2 * blocks; half++)
            {
                var left = -x + half * StandBlock / 2f + 0.5f;
                var (right, seat) = (left + 5.1f, top + 0.26f);
                builder.Slot("Print").Color = Paints[(row / 3 + 1) % 3] * 0.95f;
                builder.Panel(
                    PrintTexture.Seats,
                    new(left, seat, z + 0.7f),
                    new(left, top + 0.68f, z + 0.78f),
                    new(right, top + 0.68f, z + 0.78f),
                    new(right, seat, z + 0.7f)
                );
                builder.Panel(
                    PrintTexture.Seats,
                    new(left, seat, z + 0.3f),
                    new(left, seat, z + 0.7f),
                    new(right, seat, z + 0.7f),
                    new(right, seat, z + 0.3f)
                );
                // Some seats stay empty, more of them in the upper rows.
                if ((half * 5 + row * 3) % 11 > 1 + row / 5)
                    Crowd.Sit(builder, new(left, seat - 0.1f, z + 0.46f), new(right, seat - 0.1f, z + 0.46f), half * 7 + row * 3);
                builder.Slot("Paint").Color = Dark;
                builder.Face(new(left, top, z + 0.32f), new(left, seat, z + 0.3f), new(right, seat, z + 0.3f), new(right, top, z + 0.32f));
            }
        }
        builder.Color = White;
        foreach (var side in (float[])[-1f, 1f])
        {
            // A side wall that rises with the steps.
            Vector3[] wall =
            [
                new(side * x, -0.8f, front),
                new(side * x, first, front),
                new(side * x, last, front + (rows - 1) * step),
                new(side * x, last, back),
                new(side * x, -0.8f, back),
            ];
            if (side > 0f)
                builder.Face(wall);
            else
                builder.Face([.. wall.Reverse()]);
        }
        builder.Block(new(0f, high / 2f + 0.2f, back - 0.3f), new(width, high + 2f, 0.25f));
        builder.Color = Steel;
        for (var post = 0; post <= blocks; post++)
        {
            var at = Math.Clamp(-x + post * StandBlock, 0.2f - x, x - 0.2f);
            builder.Walls(new(at - 0.14f, -0.4f, back - 0.64f), new(at + 0.14f, high + 3.5f, back - 0.36f));
            builder.Rod(new(at, high + 2.6f, back - 0.5f), new(at, high + 3.72f, 0.3f), 0.1f, 0.08f);
        }
        builder.Front(new(0f, first + 0.62f, front - 0.02f), width, 0.08f);
        builder.Color = White;
        Vector3 a = new(-x, high + 4.1f, -0.9f);
        Vector3 b = new(-x, high + 3.3f, back + 0.3f);
        Vector3 c = new(x, high + 3.3f, back + 0.3f);
        Vector3 d = new(x, high + 4.1f, -0.9f);
        Vector3 down = new(0f, -0.15f, 0f);
        builder.Face(a, b, c, d);
        builder.Face(d + down, c + down, b + down, a + down);
        builder.Color = Paints[0];
        builder.Box(new(0f, high + 4.02f, -0.9f), new(width, 0.5f, 0.12f));
        return SceneryModel.From("Stand", builder, new(new(0f, high / 2f, back / 2f - 0.4f), new(width, high, back)));
    }

    /// <summary>Makes a row of pit garages along x, each 6 meters wide, with an upper story of large windows.</summary>
    public static SceneryModel Pits(int garages)
    {
        const float bay = 6f;
        const float depth = 9f;
        const float floor = 3.8f;
        const float height = 7.2f;
        var (width, x) = (garages * bay, garages * bay / 2f);
        var builder = new MeshBuilder("Paint") { Color = White };
        builder.Walls(new(-x, -0.8f, 0f), new(x, height, depth));
        builder.Color = Paints[1];
        builder.Box(new(0f, floor - 0.25f, -0.25f), new(width, 0.5f, 0.6f));
        builder.Color = Steel;
        builder.Box(new(0f, height + 0.15f, depth / 2f - 0.8f), new(width + 0.4f, 0.3f, depth + 1.6f));
        builder.Block(new(0f, floor + 0.95f, -0.5f), new(width, 0.06f, 0.06f));
        for (var garage = 0; garage < garages; garage++)
        {
            var at = -x + (garage + 0.5f) * bay;
            builder.Color = Dark;
            builder.Front(new(at, 1.55f, -0.04f), 4.9f, 3.1f);
            // A shutter, partly rolled up.
            for (var slat = 0; slat < 4; slat++)
            {
                builder.Color = new Color(0.62f, 0.63f, 0.65f) * (slat % 2 == 0 ? 1f : 0.9f);
                builder.Front(new(at, 2.2f + slat * 0.25f, -0.08f), 4.9f, 0.25f);
            }
            builder.Slot("Windows").Color = Color.White;
            builder.Front(new(at, floor + 1.6f, -0.05f), bay - 0.5f, 2.2f);
            builder.Slot("Paint").Color = White;
            foreach (var aside in (float[])[-0.9f, 0.9f])
                builder.Front(new(at + aside, floor + 1.6f, -0.1f), 0.09f, 2.2f);
        }
        return SceneryModel.From("Pits", builder, new(new(0f, height / 2f, depth / 2f), new(width, height, depth)));
    }

    static SceneryModel MakeTower()
    {
        const float shaft = 19f;
        const float cabin = 4.2f;
        var builder = new MeshBuilder("Paint") { Color = White };
        builder.Walls(new(-2.2f, -0.8f, -2.2f), new(2.2f, shaft, 2.2f));
        builder.Color = Paints[0];
        builder.Box(new(0f, shaft - 3f, 0f), new(4.5f, 3f, 4.5f));
        builder.Color = Dark;
        builder.TaperedBox(new(0f, shaft + 0.5f, 0f), new(6f, 1f, 6f), new(1.5f, 1.5f));
        builder.Slot("Windows").Color = Color.White;
        builder.Walls(new(-4.3f, shaft + 1f, -4.3f), new(4.3f, shaft + 1f + cabin * 0.6f, 4.3f));
        builder.Slot("Paint").Color = White;
        builder.Box(new(0f, shaft + 1.3f + cabin * 0.6f, 0f), new(10f, 0.6f, 10f));
        builder.Rod(new(0f, shaft + 4f, 0f), new(0f, shaft + 8.5f, 0f), 0.12f, 0.05f);
        // Advertising on all four sides.
        builder.Slot("Print").Color = Color.White;
        for (var side = 0; side < 4; side++)
        {
            builder.Place = Matrix4x4.CreateRotationY(side * MathF.PI / 2f);
            builder.Panel(
                PrintTexture.Boards[side],
                new(-2.2f, 12.6f, -2.24f),
                new(-2.2f, 13.7f, -2.24f),
                new(2.2f, 13.7f, -2.24f),
                new(2.2f, 12.6f, -2.24f)
            );
        }
        return SceneryModel.From("Race control", builder, new(new(0f, 10f, 0f), new(4.4f, 20f, 4.4f)));
    }

    static SceneryModel MakeTent(Color color)
    {
        const float half = 2.4f;
        const float eaves = 2.3f;
        const float top = 3.9f;
        var builder = new MeshBuilder("Paint") { Color = Steel };
        foreach (var x in (float[])[-half, half])
        foreach (var z in (float[])[-half, half])
            builder.Rod(new(x, -0.2f, z), new(x, eaves, z), 0.05f, 0.05f);
        for (var side = 0; side < 4; side++)
        {
            builder.Place = Matrix4x4.CreateRotationY(side * MathF.PI / 2f);
            const float over = half + 0.1f;
            const float hem = eaves - 0.3f;
            builder.Color = side % 2 == 0 ? color : White;
            BothSides(new(-over, eaves, -over), new(0f, top, 0f), new(over, eaves, -over));
            builder.Color = color;
            BothSides(new(-over, hem, -over), new(-over, eaves, -over), new(over, eaves, -over), new(over, hem, -over));
        }
        return SceneryModel.From("Tent", builder);

        void BothSides(params ReadOnlySpan<Vector3> corners)
        {
            builder.Face(corners);
            Vector3[] turned = corners.ToArray();
            Array.Reverse(turned);
            builder.Face(turned);
        }
    }

    /// <summary>Boards stand side by side, so each has a post at one end only.</summary>
    static SceneryModel MakeBoard(int variant)
    {
        const float half = 1.98f;
        const float low = 0.9f;
        const float high = 2f;
        var builder = new MeshBuilder("Print") { Color = Color.White };
        builder.Panel(PrintTexture.Boards[variant], new(-half, low, 0f), new(-half, high, 0f), new(half, high, 0f), new(half, low, 0f));
        builder.Slot("Paint").Color = Paints[variant] * 0.8f;
        builder.Face(new(half, low, 0f), new(half, high, 0f), new(-half, high, 0f), new(-half, low, 0f));
        builder.Color = Steel;
        builder.Rod(new(-half, -0.4f, 0.08f), new(-half, 1.9f, 0.08f), 0.07f, 0.07f);
        return SceneryModel.From("Board", builder, new(new(0f, 1f, 0f), new(4f, 2f, 0.1f)));
    }

    static SceneryModel MakeFlag(Color color)
    {
        const int waves = 5;
        var builder = new MeshBuilder("Paint") { Color = White };
        builder.Rod(new(0f, -0.2f, 0f), new(0f, 7.8f, 0f), 0.06f, 0.04f);
        for (var i = 0; i < waves; i++)
        {
            builder.Color = color * (0.85f + 0.15f * MathF.Cos(i * 1.6f));
            Vector3 At(int at, float up) => new(0.04f + at * 0.4f, up - at * 0.05f, 0.16f * MathF.Sin(at * 1.6f));
            builder.Face(At(i, 6.4f), At(i, 7.7f), At(i + 1, 7.7f), At(i + 1, 6.4f));
            builder.Face(At(i + 1, 6.4f), At(i + 1, 7.7f), At(i, 7.7f), At(i, 6.4f));
        }
        return SceneryModel.From("Flag", builder);
    }
}
