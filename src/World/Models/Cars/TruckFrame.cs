using System.Numerics;

namespace ZarnWorld;

/// <summary>The frame of a tractor unit behind its cab: rails, tanks, mudguards, and the fifth wheel that couples the trailer.</summary>
public static class TruckFrame
{
    const float RailX = 0.43f;

    public static void Build(MeshBuilder builder, CarShape shape, bool isPlain = false)
    {
        var (wheel, width) = (shape.RearWheel, shape.RearWheelWidth);
        var top = wheel.Y + 0.44f;
        var (front, rear) = (shape.Data.RearEnd + 0.5f, wheel.Z - 0.95f);
        builder.Slot(nameof(Finish.Underbody));
        foreach (var side in new[] { -1f, 1f })
            builder.Box(new(side * RailX, top - 0.13f, (front + rear) / 2), new(0.09f, 0.26f, front - rear));
        foreach (var z in new[] { front - 0.8f, wheel.Z + 0.75f, wheel.Z - 0.6f, rear + 0.05f })
            builder.Box(new(0, top - 0.13f, z), new(RailX * 2, 0.16f, 0.08f));
        if (!isPlain)
        {
            // Axle and drive shaft.
            builder.Tube([new(-wheel.X, wheel.Y, wheel.Z), new(wheel.X, wheel.Y, wheel.Z)], 0.10f, 8);
            builder.Pod(wheel with { X = 0 }, new(0.42f, 0.42f, 0.46f), 2.4f, 10, 6);
            builder.Tube([new(0, wheel.Y + 0.05f, wheel.Z), new(0, wheel.Y + 0.15f, front - 0.2f)], 0.05f, 6);
        }

        builder.Slot(nameof(Finish.Trim));
        // The fifth wheel, which opens to the rear.
        builder.TaperedBox(new(0, top + 0.05f, wheel.Z + 0.15f), new(0.90f, 0.10f, 0.75f), new(0.94f, 0.85f));
        builder.Box(new(0, top + 0.11f, wheel.Z + 0.30f), new(0.86f, 0.03f, 0.52f));
        foreach (var side in new[] { -1f, 1f })
        {
            builder.Box(new(side * 0.30f, top + 0.11f, wheel.Z - 0.12f), new(0.24f, 0.03f, 0.34f));
            Mudguard(side);
        }
        // The catwalk and the tanks.
        builder.Box(new(0, top + 0.015f, (front + wheel.Z) / 2 + 0.55f), new(1.05f, 0.03f, 1.0f));
        foreach (var side in new[] { -1f, 1f })
        {
            builder.Slot(nameof(Finish.Chrome)).Place =
                Matrix4x4.CreateRotationY(MathF.PI / 2)
                * Matrix4x4.CreateTranslation(side * 0.86f, top - 0.28f, (front + wheel.Z) / 2 + 0.20f);
            builder.Lathe([new(-0.62f, 0f), new(-0.62f, 0.30f), new(0.62f, 0.30f), new(0.62f, 0f)], isPlain ? 8 : 16);
            builder.Place = Matrix4x4.Identity;
        }
        Lamps(builder, rear, top);

        void Mudguard(float side)
        {
            var steps = isPlain ? 3 : 8;
            var radius = wheel.Y + 0.07f;
            for (var i = 0; i < steps; i++)
            {
                var (a, b) = (At(i), At(i + 1));
                var (inner, outer) = (
                    new Vector3(side * (wheel.X - width / 2 - 0.02f), 0, 0),
                    new Vector3(side * (wheel.X + width / 2 + 0.02f), 0, 0)
                );
                // On the left, swap inner and outer, so that the same vertex order works for both sides.
                if (side < 0f)
                    (inner, outer) = (outer, inner);
                builder.Face(a + outer, b + outer, b + inner, a + inner);
                builder.Face(Above(a) + inner, Above(b) + inner, Above(b) + outer, Above(a) + outer);
                builder.Face(a + outer, Above(a) + outer, Above(b) + outer, b + outer);
                builder.Face(b + inner, Above(b) + inner, Above(a) + inner, a + inner);
                if (i == 0)
                    builder.Face(a + inner, Above(a) + inner, Above(a) + outer, a + outer);
                if (i == steps - 1)
                    builder.Face(b + outer, Above(b) + outer, Above(b) + inner, b + inner);
            }

            Vector3 Above(Vector3 p) => wheel with { X = 0f } + (p - wheel with { X = 0f }) * 1.03f;

            Vector3 At(int step)
            {
                var (sin, cos) = MathF.SinCos((12f + 156f * step / steps) * MathF.PI / 180f);
                return new(0, wheel.Y + sin * radius, wheel.Z - cos * radius);
            }
        }
    }

    static void Lamps(MeshBuilder builder, float rear, float top)
    {
        builder.Slot(nameof(Finish.Trim)).Box(new(0, top - 0.20f, rear - 0.03f), new(2.30f, 0.16f, 0.06f));
        foreach (var side in new[] { -1f, 1f })
        foreach (
            var (finish, x, half) in new[]
            {
                (Finish.Indicator, 1.06f, 0.06f),
                (Finish.BrakeLamp, 0.90f, 0.08f),
                (Finish.TailLamp, 0.73f, 0.08f),
                (Finish.ReverseLamp, 0.59f, 0.05f),
            }
        )
        {
            var at = new Vector3(side * x, top - 0.20f, rear - 0.0625f);
            builder
                .Slot(finish.ToString())
                .Face(
                    at + new Vector3(-half, -0.055f, 0),
                    at + new Vector3(-half, 0.055f, 0),
                    at + new Vector3(half, 0.055f, 0),
                    at + new Vector3(half, -0.055f, 0)
                );
        }
    }
}
