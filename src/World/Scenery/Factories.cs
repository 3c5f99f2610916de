using System.Numerics;

namespace ZarnWorld;

/// <summary>Brick factory halls with sawtooth roofs, and the structures beside them. All face −z.</summary>
public static class Factories
{
    static readonly Color[] Bricks = [new(0.62f, 0.34f, 0.26f), new(0.56f, 0.36f, 0.3f), new(0.68f, 0.44f, 0.32f)];
    static readonly Color Slate = new(0.3f, 0.31f, 0.33f);
    static readonly Color Steel = new(0.5f, 0.52f, 0.54f);
    static readonly Color Rust = new(0.52f, 0.32f, 0.22f);
    static readonly Color White = new(0.88f, 0.87f, 0.84f);
    static readonly Color Gate = new(0.2f, 0.34f, 0.32f);
    static readonly Lazy<SceneryModel[]> halls = new(() => [.. Enumerable.Range(0, 3).Select(MakeHall)]);
    static readonly Lazy<SceneryModel> chimney = new(MakeChimney);
    static readonly Lazy<SceneryModel> silos = new(MakeSilos);
    static readonly Lazy<SceneryModel> gasHolder = new(MakeGasHolder);
    static readonly Lazy<SceneryModel> pipes = new(MakePipes);
    static readonly Lazy<SceneryModel> office = new(MakeOffice);

    /// <summary>Halls with sawtooth roofs, up to 38 meters along x.</summary>
    public static SceneryModel[] Halls => halls.Value;

    public static SceneryModel Chimney => chimney.Value;

    public const float ChimneyHeight = 42f;
    public static SceneryModel Silos => silos.Value;

    /// <summary>A gas holder in its frame, 32 meters high.</summary>
    public static SceneryModel GasHolder => gasHolder.Value;

    /// <summary>Pipes across a yard, 24 meters along x, high enough for trucks to drive below.</summary>
    public static SceneryModel Pipes => pipes.Value;

    /// <summary>A four-story brick building with tall windows.</summary>
    public static SceneryModel Office => office.Value;

    static SceneryModel MakeHall(int variant)
    {
        const float tooth = 7.6f;
        const float depth = 22f;
        const float rise = 3.2f;
        var (teeth, wall) = (3 + variant, 7.5f + variant % 2 * 1.5f);
        var (x, z) = (teeth * tooth / 2f, depth / 2f);
        var builder = new MeshBuilder("Bricks") { Color = Bricks[variant] };
        builder.Walls(new(-x, -1f, -z), new(x, wall, z), new(teeth * 2f, 3f, 6f));
        for (var i = 0; i < teeth; i++)
        {
            var (left, right) = (-x + i * tooth, -x + (i + 1) * tooth);
            builder.Slot("Bricks").Color = Bricks[variant];
            builder.Face(new(left, wall, -z), new(left, wall + rise, -z), new(right, wall, -z));
            builder.Face(new(right, wall, z), new(left, wall + rise, z), new(left, wall, z));
            builder.Slot("Paint").Color = Slate;
            builder.Face(new(left, wall + rise, -z), new(left, wall + rise, z), new(right, wall, z), new(right, wall, -z));
            builder.Slot("Panes").Color = Color.White;
            builder.Face(new(left, wall, z), new(left, wall + rise, z), new(left, wall + rise, -z), new(left, wall, -z));
            var middle = (left + right) / 2f;
            if (i == teeth / 2)
            {
                builder.Slot("Paint").Color = Gate;
                builder.Front(new(middle, 2.4f, -z - 0.06f), 5f, 4.8f);
                continue;
            }
            // Windows with white frames.
            builder.Slot("Paint").Color = White * 0.9f;
            builder.Front(new(middle, 3.9f, -z - 0.05f), 3.5f, 4f);
            builder.Slot("Panes").Color = Color.White;
            builder.Front(new(middle, 3.9f, -z - 0.09f), 3.1f, 3.6f);
        }
        builder.Slot("Panes").Color = Color.White;
        foreach (var side in (float[])[-1f, 1f])
        foreach (var at in (float[])[-6.6f, 0f, 6.6f])
            builder.Side(new(side * (x + 0.05f), 3.9f, at), side, 3f, 3.6f);
        for (var i = 0; i < teeth; i++)
            builder.Back(new(-x + (i + 0.5f) * tooth, 3.9f, z + 0.05f), 3.1f, 3.6f);
        return SceneryModel.From("Mill", builder, new(new(0f, wall / 2f, 0f), new(2f * x, wall, depth)));
    }

    static SceneryModel MakeOffice()
    {
        const float x = 11f;
        const float z = 7f;
        const float floor = 3.6f;
        const float height = 4f * floor;
        var builder = new MeshBuilder("Bricks") { Color = Bricks[0] };
        builder.Walls(new(-x, -1f, -z), new(x, height, z), new(8f, 6f, 5f));
        builder.Slot("Paint").Color = Slate;
        builder.TaperedBox(new(0f, height + 1.6f, 0f), new(2f * x + 0.8f, 3.2f, 2f * z + 0.8f), new(0.7f, 0.2f));
        builder.Color = White * 0.9f;
        builder.Front(new(0f, height - 0.3f, -z - 0.08f), 2f * x, 0.5f);
        for (var floorNumber = 0; floorNumber < 4; floorNumber++)
        for (var column = -2; column <= 2; column++)
        {
            if (floorNumber == 0 && column == 0)
                continue;
            var at = new Vector3(column * 4f, floorNumber * floor + 2f, -z - 0.05f);
            builder.Slot("Paint").Color = White * 0.9f;
            builder.Front(at, 2.4f, 2.5f);
            builder.Slot("Panes").Color = Color.White;
            builder.Front(at - 0.04f * Vector3.UnitZ, 2.1f, 2.2f);
        }
        // The sides and the back are visible across the yards, so they have tall windows, too.
        foreach (var side in (float[])[-1f, 1f])
        foreach (var at in (float[])[-3.6f, 0f, 3.6f])
            builder.Side(new(side * (x + 0.06f), 7.4f, at), side, 1.5f, 10.4f);
        foreach (var at in (float[])[-8f, -4f, 0f, 4f, 8f])
            builder.Back(new(at, 7.4f, z + 0.06f), 1.5f, 10.4f);
        builder.Slot("Paint").Color = Gate;
        builder.Front(new(0f, 1.5f, -z - 0.08f), 2.6f, 3f);
        return SceneryModel.From("Mill office", builder, new(new(0f, height / 2f, 0f), new(2f * x, height, 2f * z)));
    }

    static SceneryModel MakeChimney()
    {
        const float height = ChimneyHeight;
        var builder = new MeshBuilder("Bricks") { Color = Bricks[0] };
        builder.Walls(new(-2.4f, -1f, -2.4f), new(2.4f, 4f, 2.4f), new(2f, 2f, 2f));
        for (var part = 0; part < 4; part++)
        {
            var (low, high) = (float.Lerp(2f, 1.1f, part / 4f), float.Lerp(2f, 1.1f, (part + 1f) / 4f));
            builder.Color = part == 3 ? White : Bricks[0];
            builder.TaperedBox(
                new(0f, 4f + (part + 0.5f) * (height - 4f) / 4f, 0f),
                new(2f * low, (height - 4f) / 4f, 2f * low),
                new(high / low)
            );
        }
        builder.Slot("Paint").Color = Slate;
        builder.Block(new(0f, height + 0.2f, 0f), new(2.8f, 0.8f, 2.8f));
        builder.Slot("Neon red").Color = Color.White;
        builder.Box(new(0f, height + 0.9f, 0f), new(0.6f, 0.6f, 0.6f));
        return SceneryModel.From("Chimney", builder, new(new(0f, height / 2f, 0f), new(4.8f, height, 4.8f))) with
        {
            Bodies = [new(new(0f, height / 2f, 0f), new(3.2f, height, 3.2f))],
        };
    }

    static SceneryModel MakeSilos()
    {
        const int sides = 10;
        const float radius = 3.2f;
        const float height = 17f;
        var builder = new MeshBuilder("Paint");
        for (var i = 0; i < 4; i++)
        {
            var at = new Vector3((i - 1.5f) * 6.7f, 0f, 0f);
            builder.Color = i == 1 ? Rust : White * (0.86f + 0.04f * i);
            Drum(builder, at, radius, height, 2.4f, sides);
        }
        builder.Color = Steel;
        builder.Block(new(0f, height + 2.6f, 0f), new(27f, 1.4f, 1.8f));
        builder.Rod(new(-14f, 0f, 1f), new(-13f, height + 2f, 0f), 0.5f, 0.5f);
        return SceneryModel.From("Silos", builder, new(new(0f, height / 2f, 0f), new(26.6f, height, 6.4f))) with
        {
            Bodies =
            [
                .. Enumerable.Range(0, 4).Select(static i => new Bounds(new((i - 1.5f) * 6.7f, height / 2f, 0f), new(5.2f, height, 5.2f))),
            ],
        };
    }

    static SceneryModel MakeGasHolder()
    {
        const float radius = 15f;
        const float height = 32f;
        const int posts = 12;
        var builder = new MeshBuilder("Paint") { Color = new(0.36f, 0.5f, 0.5f) };
        Drum(builder, default, radius - 1f, 17f, 2f, 16);
        builder.Color = Steel * 0.8f;
        for (var i = 0; i < posts; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / posts);
            var (nextSin, nextCos) = MathF.SinCos((i + 1) * MathF.Tau / posts);
            var foot = new Vector3(cos * radius, 0f, sin * radius);
            builder.Rod(foot - Vector3.UnitY, foot + height * Vector3.UnitY, 0.4f, 0.3f);
            foreach (var up in (float[])[11f, 21f, 31f])
                builder.Rod(foot + up * Vector3.UnitY, new(nextCos * radius, up, nextSin * radius), 0.18f, 0.18f);
        }
        return SceneryModel.From("Gas holder", builder, new(new(0f, height / 2f, 0f), new(radius * 1.9f, height, radius * 1.9f)));
    }

    static SceneryModel MakePipes()
    {
        const float half = 12f;
        var builder = new MeshBuilder("Paint") { Color = Steel };
        foreach (var x in (float[])[-half, 0f, half])
        foreach (var z in (float[])[-1.2f, 1.2f])
            builder.Rod(new(x, -0.5f, z), new(x, 6.6f, z), 0.2f, 0.2f);
        foreach (var (z, radius, color) in ((float, float, Color)[])[(-0.8f, 0.45f, Rust), (0.2f, 0.3f, White), (0.95f, 0.22f, Gate * 2f)])
        {
            builder.Color = color;
            builder.Rod(new(-half - 0.5f, 6.2f + radius, z), new(half + 0.5f, 6.2f + radius, z), radius, radius);
        }
        return SceneryModel.From("Pipes", builder) with
        {
            Posts = [.. ((float[])[-half, 0f, half]).Select(static x => new Bounds(new(x, 3f, 0f), new(0.5f, 7f, 3f)))],
        };
    }

    /// <summary>Adds an upright cylinder with a conical roof.</summary>
    static void Drum(MeshBuilder builder, Vector3 foot, float radius, float height, float cone, int sides)
    {
        for (var side = 0; side < sides; side++)
        {
            var (a, b) = (At(side), At(side + 1));
            builder.Face(a - Vector3.UnitY, a + height * Vector3.UnitY, b + height * Vector3.UnitY, b - Vector3.UnitY);
            builder.Face(b + height * Vector3.UnitY, a + height * Vector3.UnitY, foot + (height + cone) * Vector3.UnitY);
        }

        Vector3 At(int side)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            return foot + new Vector3(cos * radius, 0f, sin * radius);
        }
    }
}
