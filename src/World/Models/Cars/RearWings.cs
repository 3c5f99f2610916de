using System.Numerics;

namespace ZarnWorld;

/// <summary>Rear wings by style: 1 a lip, 2 a wing on low stands, 3 a high wing with end plates, 4 a ducktail spoiler.</summary>
public static class RearWings
{
    /// <summary>Style that is offered instead of the one that the car already has.</summary>
    public const int Substitute = 4;

    public static void Build(MeshBuilder builder, CarSkins skins, int style, int pieces = 6)
    {
        var shape = skins.Shape;
        // The wing stands near the rear edge of the trunk lid.
        var z = shape.TailLine(0f) + 0.07f;
        // If the cabin reaches that far back, the wing stands at the rear edge of the roof instead.
        if (shape.Data.Cabin is { IsOpen: false } roof && skins.Cabin!.Hit(new(0.01f, 4f, z), -Vector3.UnitY) is not null)
            z = MathF.Max(z, roof.Back[1] + 0.10f);
        if (Top(0.01f, z) is not { } middle)
            return;
        var half = (shape.HalfWidth(z) - shape.Data.Levels.Side[^1]) * 0.84f;
        switch (style)
        {
            case 1:
                Blade(0.035f, 0.10f, -0.02f, nameof(Finish.Paint), 0f);
                break;
            case 2:
                Stands(0.13f, 0.45f);
                Blade(0.15f, 0.20f, -0.03f, nameof(Finish.Paint), 0.06f);
                break;
            case 3:
                Stands(0.27f, 0.40f);
                Blade(0.29f, 0.27f, -0.05f, nameof(Finish.Carbon), 0.13f);
                break;
            case 4:
                Blade(0.06f, 0.17f, -0.03f, nameof(Finish.Paint), 0f);
                break;
        }

        Vector3? Top(float x, float at)
        {
            var down = new Vector3(x, 4f, at);
            var body = skins.Body.Hit(down, -Vector3.UnitY)?.Position;
            var cabin = skins.Cabin?.Hit(down, -Vector3.UnitY)?.Position;
            return cabin is { } c && (body is not { } b || c.Y > b.Y) ? c : body;
        }

        // Extrudes the section of a wing from side to side, in pieces, so that a low wing can follow the body's curvature.
        void Blade(float up, float depth, float back, string slot, float endPlate)
        {
            builder.Slot(slot);
            var isOnBody = up < 0.1f;
            Span<Vector3> before = stackalloc Vector3[4];
            Span<Vector3> now = stackalloc Vector3[4];
            for (var i = 0; i <= pieces; i++)
            {
                var x = half * (2f * i / pieces - 1f);
                var foot = isOnBody ? Top(MathF.Abs(x), z)?.Y ?? middle.Y : middle.Y;
                var (edge, front) = (z + back - depth * 0.35f, z + back + depth * 0.65f);
                var low = isOnBody ? -0.015f : up - 0.025f;
                now[0] = new(x, foot + low, edge + 0.01f);
                now[1] = new(x, foot + up + (isOnBody ? 0f : 0.02f), edge);
                now[2] = new(x, foot + (isOnBody ? 0.012f : up + 0.005f), front - 0.02f);
                now[3] = new(x, foot + (isOnBody ? -0.015f : up - 0.012f), front);
                if (i == 0)
                    builder.Face(now[3], now[2], now[1], now[0]);
                else
                    for (var k = 0; k < 4; k++)
                        builder.Face(before[k], before[(k + 1) % 4], now[(k + 1) % 4], now[k]);
                if (i == pieces)
                    builder.Face(now[0], now[1], now[2], now[3]);
                now.CopyTo(before);
            }
            if (endPlate > 0f)
                foreach (var side in new[] { -1f, 1f })
                    builder.Box(new(side * half, middle.Y + up - 0.01f, z + back + depth * 0.15f), new(0.010f, endPlate, depth * 1.15f));
        }

        void Stands(float height, float at)
        {
            builder.Slot(nameof(Finish.Trim));
            foreach (var side in new[] { -1f, 1f })
            {
                var foot = Top(half * at, z)?.Y ?? middle.Y;
                builder.TaperedBox(
                    new(side * half * at, foot + height / 2 - 0.02f, z),
                    new(0.014f, height + 0.03f, 0.13f),
                    new(1f, 0.8f),
                    -0.02f
                );
            }
        }
    }
}
