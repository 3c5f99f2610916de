using System.Numerics;

namespace ZarnWorld;

/// <summary>Landmarks along x that span a road. They show the player which part of the course this is.</summary>
public static class Spans
{
    static readonly Color Steel = new(0.32f, 0.34f, 0.37f);
    static readonly Color White = new(0.9f, 0.9f, 0.87f);
    static readonly Color Stone = new(0.72f, 0.64f, 0.52f);
    static readonly Color Roof = new(0.42f, 0.22f, 0.16f);

    static readonly Lazy<SceneryModel[]> boards = new(() => [.. Enumerable.Range(0, 5).Select(MakeBoards)]);
    static readonly Lazy<SceneryModel> garland = new(MakeGarland);
    static readonly Lazy<SceneryModel> gate = new(MakeGate);
    static readonly Lazy<SceneryModel> belt = new(MakeBelt);

    /// <summary>Footbridges covered with advertising, 26 meters long.</summary>
    public static SceneryModel[] Boards => boards.Value;

    /// <summary>Light bulbs on a wire from house to house, 22 meters long.</summary>
    public static SceneryModel Garland => garland.Value;

    /// <summary>The gate of an old town, 17 meters wide inside, with a clock above it.</summary>
    public static SceneryModel Gate => gate.Value;

    /// <summary>A quarry's conveyor belt, 40 meters long.</summary>
    public static SceneryModel Belt => belt.Value;

    /// <summary>Places a span across the road, at a distance in meters from the start of the road.</summary>
    public static void Over(RoadLine line, SceneryModel span, Transform parent, float distance)
    {
        var at = line.AtDistance((distance + line.Length) % line.Length);
        span.Place(parent, at.Position, MathF.Atan2(at.Forward.X, at.Forward.Z) * 180f / MathF.PI);
    }

    static SceneryModel MakeBoards(int variant)
    {
        const float half = 13f;
        const float low = 6f;
        const float high = 8.2f;
        var builder = new MeshBuilder("Paint") { Color = Steel };
        foreach (var x in (float[])[-half, half])
        {
            builder.Block(new(x, 3.2f, 0f), new(1.1f, 8.4f, 2.4f));
            builder.Box(new(x, high + 0.2f, 0f), new(1.5f, 0.4f, 2.9f));
        }
        builder.Color = White * 0.6f;
        builder.Box(new(0f, low - 0.2f, 0f), new(2f * half, 0.4f, 2.2f));
        builder.Slot("Print").Color = Color.White;
        for (var board = 0; board < 3; board++)
        {
            var (from, to) = (-half + 0.6f + board * 8.27f, -half + 0.6f + (board + 1) * 8.27f);
            var picture = PrintTexture.Boards[board == 1 ? (variant + 1) % 5 : variant];
            builder.Panel(picture, new(from, low, -1.1f), new(from, high, -1.1f), new(to, high, -1.1f), new(to, low, -1.1f));
            builder.Panel(picture, new(to, low, 1.1f), new(to, high, 1.1f), new(from, high, 1.1f), new(from, low, 1.1f));
        }
        return SceneryModel.From("Bridge of boards", builder) with { Posts = [Post(-half, 1.1f, 2.4f), Post(half, 1.1f, 2.4f)] };
    }

    static SceneryModel MakeGarland()
    {
        const int bulbs = 13;
        const float half = 11f;
        const float high = 7.6f;
        const float sag = 1.5f;
        var builder = new MeshBuilder("Paint") { Color = Steel * 0.5f };
        Vector3 At(int i)
        {
            var x = i / (bulbs - 1f) * 2f - 1f;
            return new(x * half, high - sag * (1f - x * x), 0f);
        }
        for (var i = 0; i + 1 < bulbs; i++)
            builder.Rod(At(i), At(i + 1), 0.025f, 0.025f);
        builder.Slot("Lamp").Color = new(1f, 0.86f, 0.6f);
        for (var i = 1; i + 1 < bulbs; i++)
            builder.Box(At(i) - 0.2f * Vector3.UnitY, new(0.26f, 0.3f, 0.26f));
        var far = new MeshBuilder("Lamp") { Color = new(1f, 0.86f, 0.6f) };
        for (var i = 1; i + 1 < bulbs; i++)
        {
            var at = At(i) - 0.2f * Vector3.UnitY;
            far.Front(at, 0.3f, 0.3f);
            far.Face(
                at + new Vector3(0.15f, -0.15f, 0f),
                at + new Vector3(0.15f, 0.15f, 0f),
                at + new Vector3(-0.15f, 0.15f, 0f),
                at + new Vector3(-0.15f, -0.15f, 0f)
            );
        }
        return SceneryModel.From("Garland", builder) with
        {
            CastsShadow = false,
            SimplifiedModel = SceneryModel.From("Garland", far) with { CastsShadow = false },
            DetailDistance = 55f,
        };
    }

    static SceneryModel MakeGate()
    {
        const float inner = 8.5f;
        const float tower = 5f;
        const float height = 15f;
        const float spring = 5.6f;
        const float crown = 8.2f;
        const float top = 11.4f;
        const float z = 2.6f;
        const int steps = 8;
        var builder = new MeshBuilder("Bricks") { Color = Stone };
        foreach (var side in (float[])[-1f, 1f])
        {
            var x = side * (inner + tower / 2f);
            builder.Slot("Bricks").Color = Stone;
            builder.Walls(new(x - tower / 2f, -0.8f, -z - 0.6f), new(x + tower / 2f, height, z + 0.6f), new(3f, 8f, 3f));
            builder.Slot("Paint").Color = Stone * 0.8f;
            builder.Box(new(x, height + 0.25f, 0f), new(tower + 0.8f, 0.5f, 2f * z + 2f));
            builder.Color = Roof;
            builder.TaperedBox(new(x, height + 3f, 0f), new(tower + 0.6f, 5f, 2f * z + 1.8f), new(0.04f, 0.04f));
            builder.Slot("Windows").Color = Color.White;
            foreach (var face in (float[])[-1f, 1f])
            foreach (var up in (float[])[7f, 11.5f])
                builder.Box(new(x, up, face * (z + 0.6f)), new(0.9f, 1.9f, 0.12f));
        }
        // The wall above the arch, in strips that follow its curve.
        for (var i = 0; i < steps; i++)
        {
            var (a, b) = (Arch(i), Arch(i + 1));
            builder.Slot("Bricks").Color = Stone * 0.96f;
            Vector3 Corner(Vector2 at, float depth) => new(at.X, at.Y, depth);
            builder.Panel(Corner(a, -z), new(a.X, top, -z), new(b.X, top, -z), Corner(b, -z), new(a.X / 4f, 0f), new(b.X / 4f, 1.5f));
            builder.Panel(Corner(b, z), new(b.X, top, z), new(a.X, top, z), Corner(a, z), new(b.X / 4f, 0f), new(a.X / 4f, 1.5f));
            builder.Slot("Paint").Color = Stone * 0.62f;
            builder.Face(Corner(a, -z), Corner(b, -z), Corner(b, z), Corner(a, z));
        }
        builder.Color = Stone * 0.9f;
        builder.Face(new(-inner, top, -z), new(-inner, top, z), new(inner, top, z), new(inner, top, -z));
        for (var i = 0; i < 7; i++)
            foreach (var face in (float[])[-1f, 1f])
                builder.Block(new(-inner + 1.3f + i * 2.4f, top + 0.45f, face * (z - 0.3f)), new(1.2f, 0.9f, 0.6f));
        AddClock(builder, new(0f, top - 1.5f, 0f), z + 0.08f, 1.15f);
        return SceneryModel.From("Town gate", builder) with
        {
            Posts = [Post(-inner - tower / 2f, tower, 2f * z + 1.2f), Post(inner + tower / 2f, tower, 2f * z + 1.2f)],
        };

        static Vector2 Arch(int step)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * step / steps);
            return new(-cos * inner, spring + (crown - spring) * sin);
        }
    }

    /// <summary>Adds clock faces that are lit at night: one on the −z side and one on the z side.</summary>
    internal static void AddClock(MeshBuilder builder, Vector3 center, float distance, float radius)
    {
        foreach (var side in (float[])[-1f, 1f])
        {
            var face = center + new Vector3(0f, 0f, side * distance);
            builder.Slot("Lamp").Color = White;
            builder.Disc(face, side * Vector3.UnitX, Vector3.UnitY, radius, 14);
            builder.Slot("Paint").Color = new(0.1f, 0.1f, 0.12f);
            var before = face + new Vector3(0f, 0f, side * 0.06f);
            foreach (var hand in (Vector3[])[new(-0.62f, 0.42f, 0f), new(0.36f, 0.4f, 0f)])
                builder.Rod(before, before + radius * hand, 0.07f, 0.05f);
        }
    }

    static SceneryModel MakeBelt()
    {
        const float half = 20f;
        var builder = new MeshBuilder("Paint") { Color = new(0.86f, 0.6f, 0.12f) };
        RoadBuilder.Bar(builder, new(-half, 7.2f, 0f), new(half, 10.4f, 0f), 0f, 1.3f, 2f);
        builder.Color = Steel;
        RoadBuilder.Bar(builder, new(-half, 8.4f, 0f), new(half, 11.6f, 0f), 0f, 0.16f, 2.5f);
        foreach (var x in (float[])[-13f, 13f])
        foreach (var z in (float[])[-1f, 1f])
            builder.Rod(new(x, -0.6f, z * 2.2f), new(x, 8.6f + x * 0.08f, z * 0.8f), 0.24f, 0.2f);
        return SceneryModel.From("Conveyor", builder) with { Posts = [Post(-13f, 1.4f, 5f), Post(13f, 1.4f, 5f)] };
    }

    static Bounds Post(float x, float width, float depth) => new(new(x, 3f, 0f), new(width, 8f, depth));
}
