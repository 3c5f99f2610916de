using System.Numerics;

namespace ZarnWorld;

/// <summary>A rear wing that rests in the car's tail until it's needed: a blade that rotates on two stands, which lift it.</summary>
public static class MovingWing
{
    /// <summary>Name of the piece with the two stands. The blade is a separate piece, named like any other rear wing.</summary>
    public const string Stands = "WingStands";

    /// <summary>Distance between the blade and the edge of the tail, in meters.</summary>
    const float Inside = 0.012f;

    /// <summary>How far the blade stands out of the tail, in meters.</summary>
    const float Thickness = 0.024f;

    /// <summary>Distance from the blade's rear edge to its pivot, as a share of its depth.</summary>
    const float PivotAt = 0.55f;

    /// <summary>Returns the pivot on the tail, in the car's local space. Both the stands and the blade are built around it.</summary>
    public static Vector3 PivotOf(CarShape shape)
    {
        var z = shape.TailLine(0f) + Inside + shape.Data.MovingWing!.Depth * PivotAt;
        return new(0f, shape.Top(0f, z), z);
    }

    public static void BuildStands(MeshBuilder builder, CarShape shape)
    {
        const float Height = 0.32f;
        const float SpacingShare = 0.42f; // As a share of the blade's half width.
        builder.Slot(nameof(Finish.Trim));
        foreach (var side in new[] { -1f, 1f })
            builder.TaperedBox(new(side * HalfWidth(shape) * SpacingShare, -Height / 2f, 0f), new(0.018f, Height, 0.13f), new(1f, 0.35f));
    }

    /// <summary>
    /// Builds the blade. It follows the outline and the curvature of the tail, so the lowered wing looks like a part of the body.
    /// </summary>
    public static void BuildBlade(MeshBuilder builder, CarSkins skins)
    {
        const int Pieces = 6;
        var shape = skins.Shape;
        var (wing, pivot, half) = (shape.Data.MovingWing!, PivotOf(shape), HalfWidth(shape));
        builder.Slot(wing.Finish.ToString());
        // Cross-section, from below the rear edge over the top. Each point is a share of the depth and a height above the tail, in meters.
        ReadOnlySpan<Vector2> section =
        [
            new(0f, -0.004f),
            new(0f, Thickness + 0.006f),
            new(0.35f, Thickness),
            new(0.75f, Thickness * 0.7f),
            new(1f, 0f),
            new(0.7f, -0.008f),
        ];
        Span<Vector3> before = stackalloc Vector3[section.Length];
        Span<Vector3> now = stackalloc Vector3[section.Length];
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
