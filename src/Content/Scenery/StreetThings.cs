using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>What stands along roads.</summary>
static class StreetThings
{
    static readonly Color Steel = new(0.42f, 0.44f, 0.46f), Dark = new(0.12f, 0.13f, 0.15f), White = new(0.88f, 0.88f, 0.86f), Red = new(0.75f, 0.13f, 0.1f), Orange = new(0.95f, 0.38f, 0.06f);

    static readonly Lazy<SceneryModel> lamp = new(MakeLamp), cone = new(MakeCone), sign = new(MakeBendSign), gantry = new(MakeGantry);
    static readonly Lazy<SceneryModel[]> boards = new(() => [.. Enumerable.Range(1, 3).Select(MakeDistanceBoard)]);

    /// <summary>From a lamp's foot to where it hangs, metres.</summary>
    public const float LampReach = 2f;

    /// <summary>Its arm reaches out along +x.</summary>
    public static SceneryModel Lamp => lamp.Value;
    public static SceneryModel Cone => cone.Value;
    /// <summary>Arrows that point to the right of who looks at it; turn it round its back for left.</summary>
    public static SceneryModel BendSign => sign.Value;
    /// <summary>Spans 20 metres along x; the race begins below it.</summary>
    public static SceneryModel Gantry => gantry.Value;
    /// <summary>One, two or three bars: so many times 50 metres to the bend.</summary>
    public static IReadOnlyList<SceneryModel> DistanceBoards => boards.Value;

    static SceneryModel MakeLamp()
    {
        var builder = new MeshBuilder("Paint") { Color = Steel };
        builder.TaperedBox(new(0f, 3.7f, 0f), new(0.18f, 7.8f, 0.18f), new(0.6f, 0.6f));
        builder.Tube([new(0f, 7.5f, 0f), new(0.5f, 7.95f, 0f), new(1.9f, 8.1f, 0f)], 0.05f, 5);
        builder.Box(new(2f, 8.08f, 0f), new(0.9f, 0.12f, 0.3f));
        builder.Slot("Lamp").Color = Color.White;
        builder.Box(new(2.05f, 8f, 0f), new(0.7f, 0.05f, 0.22f));
        return SceneryModel.From("Lamp", builder, new(new(0f, 2f, 0f), new(0.2f, 4f, 0.2f)));
    }

    static SceneryModel MakeCone()
    {
        var builder = new MeshBuilder("Paint") { Color = Dark };
        builder.Box(new(0f, 0.02f, 0f), new(0.38f, 0.04f, 0.38f));
        foreach (var (low, high, color) in ((float, float, Color)[])[(0.04f, 0.2f, Orange), (0.2f, 0.33f, White), (0.33f, 0.42f, Orange), (0.42f, 0.5f, White), (0.5f, 0.64f, Orange)])
        {
            builder.Color = color;
            for (var side = 0; side < 10; side++)
            {
                Vector3 At(int s, float up)
                {
                    var (sin, cos) = MathF.SinCos(s * MathF.Tau / 10f);
                    var radius = 0.14f * (1f - up / 0.76f) + 0.01f;
                    return new(cos * radius, up, sin * radius);
                }
                builder.Face(At(side, low), At(side, high), At(side + 1, high), At(side + 1, low));
            }
        }
        return SceneryModel.From("Cone", builder);
    }

    static SceneryModel MakeBendSign()
    {
        var builder = new MeshBuilder("Paint") { Color = Steel };
        foreach (var x in (float[])[-0.9f, 0.9f]) builder.Box(new(x, 0.6f, 0.03f), new(0.07f, 1.8f, 0.07f));
        builder.Color = White;
        builder.Box(new(0f, 1.1f, 0f), new(2.4f, 0.8f, 0.04f));
        builder.Color = Red;
        for (var i = 0; i < 3; i++)
        {
            var x = -0.95f + i * 0.72f;
            Vector3 At(float right, float up) => new(x + right, 1.1f + up, -0.025f);
            builder.Face(At(0f, 0f + 0f), At(-0f, 0.33f), At(0.22f, 0.33f), At(0.5f, 0f));
            builder.Face(At(0f, -0.33f), At(0.28f, 0f), At(0.5f, 0f), At(0.22f, -0.33f));
        }
        return SceneryModel.From("Bend sign", builder, new(new(0f, 0.75f, 0f), new(2.4f, 1.5f, 0.1f)));
    }

    static SceneryModel MakeDistanceBoard(int bars)
    {
        var builder = new MeshBuilder("Paint") { Color = Steel };
        builder.Box(new(0f, 0.55f, 0.03f), new(0.08f, 1.7f, 0.06f));
        builder.Color = White;
        builder.Box(new(0f, 1.5f, 0f), new(0.75f, 1.15f, 0.04f));
        builder.Color = Red;
        for (var i = 0; i < bars; i++)
        {
            var up = 1.14f + i * 0.34f;
            builder.Face(new(-0.3f, up, -0.025f), new(-0.3f, up + 0.17f, -0.025f), new(0.3f, up + 0.29f, -0.025f), new(0.3f, up + 0.12f, -0.025f));
        }
        return SceneryModel.From($"{bars * 50} m", builder);
    }

    static SceneryModel MakeGantry()
    {
        const float half = 10f, height = 6.4f;
        var builder = new MeshBuilder("Paint") { Color = Dark };
        foreach (var x in (float[])[-half, half]) builder.Box(new(x, height / 2f - 0.5f, 0f), new(0.6f, height + 1f, 0.6f));
        builder.Box(new(0f, height, 0f), new(half * 2f + 0.6f, 1.5f, 0.7f));
        // A chequered band towards both sides.
        foreach (var front in (float[])[-0.36f, 0.36f])
            for (var column = 0; column < 40; column++)
                for (var row = 0; row < 2; row++)
                {
                    builder.Color = (column + row) % 2 == 0 ? White : Dark;
                    var (x, y) = (-half + column * 0.5f, height - 0.62f + row * 0.5f);
                    Vector3 a = new(x, y, front), b = new(x, y + 0.5f, front), c = new(x + 0.5f, y + 0.5f, front), d = new(x + 0.5f, y, front);
                    if (front < 0f) builder.Face(a, b, c, d);
                    else builder.Face(d, c, b, a);
                }
        builder.Slot("Lamp").Color = Color.White;
        foreach (var x in (float[])[-4f, -2f, 0f, 2f, 4f]) builder.Box(new(x, height - 0.86f, 0f), new(0.9f, 0.1f, 0.4f));
        return SceneryModel.From("Gantry", builder);
    }
}
