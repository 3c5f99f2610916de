using System.Numerics;

namespace ZarnWorld;

/// <summary>A rear wing that lies in the car's tail until it is wanted: a blade that turns on stands which lift it.</summary>
public static class MovingWing
{
    /// <summary>Piece of the two stands, which the body hides while they are down; the blade is the car's rear wing.</summary>
    public const string Stands = "WingStands";

    /// <summary>Metres from the edge of the tail.</summary>
    const float Inside = 0.012f;

    /// <summary>The blade stands out of the tail by so much.</summary>
    const float Thickness = 0.024f;

    /// <summary>Where the blade turns, as a part of its depth from its rear edge.</summary>
    const float PivotAt = 0.55f;

    /// <summary>On the tail, in the car's frame: both pieces are made about it.</summary>
    public static Vector3 PivotOf(CarShape shape)
    {
        var z = shape.TailLine(0f) + Inside + shape.Data.MovingWing!.Depth * PivotAt;
        return new(0f, shape.Top(0f, z), z);
    }

    public static void BuildStands(MeshBuilder builder, CarShape shape)
    {
        const float Height = 0.32f,
            Apart = 0.42f; // of the blade's half width
        builder.Slot(nameof(Finish.Trim));
        foreach (var side in new[] { -1f, 1f })
            builder.TaperedBox(new(side * HalfWidth(shape) * Apart, -Height / 2f, 0f), new(0.018f, Height, 0.13f), new(1f, 0.35f));
    }

    /// <summary>It follows the tail's outline and crown, so that it is a part of the body while it lies there.</summary>
    public static void BuildBlade(MeshBuilder builder, CarSkins skins)
    {
        const int Pieces = 6;
        var shape = skins.Shape;
        var (wing, pivot, half) = (shape.Data.MovingWing!, PivotOf(shape), HalfWidth(shape));
        builder.Slot(wing.Finish.ToString());
        // From below its rear edge over it to the front one and back: part of the depth, metres above the tail.
        ReadOnlySpan<Vector2> section =
        [
            new(0f, -0.004f),
            new(0f, Thickness + 0.006f),
            new(0.35f, Thickness),
            new(0.75f, Thickness * 0.7f),
            new(1f, 0f),
            new(0.7f, -0.008f),
        ];
        Span<Vector3> before = stackalloc Vector3[section.Length],
            now = stackalloc Vector3[section.Length];
        for (var i = 0; i <= Pieces; i++)
        {
            var x = half * (2f * i / Pieces - 1f);
            var rear = shape.TailLine(x) + Inside;
            for (var k = 0; k < section.Length; k++)
            {
                var z = rear + wing.Depth * section[k].X;
                now[k] = new Vector3(x, TailAt(MathF.Abs(x), z) + section[k].Y, z) - pivot;
            }
            if (i == 0)
                builder.Face([now[5], now[4], now[3], now[2], now[1], now[0]]);
            else
                for (var k = 0; k < section.Length; k++)
                {
                    var next = (k + 1) % section.Length;
                    builder.Face(before[k], before[next], now[next], now[k]);
                }
            if (i == Pieces)
                builder.Face(now);
            now.CopyTo(before);
        }

        float TailAt(float x, float z) =>
            skins.Body.Hit(new(MathF.Max(x, 0.01f), 4f, z), -Vector3.UnitY)?.Position.Y ?? shape.Top(x / shape.HalfWidth(z), z);
    }

    static float HalfWidth(CarShape shape) => (shape.HalfWidth(shape.Data.RearEnd) - shape.Data.Levels.Side[^1]) * 0.86f;
}
