using System.Numerics;

namespace ZarnWorld;

/// <summary>A curtain-sided trailer. Its kingpin hangs down at the front.</summary>
public static class TrailerBody
{
    const float Deck = 1.22f;
    const float Height = 2.70f;

    public static Dictionary<string, CarPiece> Build(CarShape shape) =>
        new()
        {
            [CarPieces.Body] = CarPiece.Make(CarPieces.Body, builder => Body(builder, shape, isNear: true)),
            [CarPieces.Middle] = CarPiece.Make(CarPieces.Middle, builder => Body(builder, shape, isNear: true)),
            [CarPieces.Far] = CarPiece.Make(CarPieces.Far, builder => Body(builder, shape, isNear: false)),
            [CarPieces.Distant] = CarPiece.Make(CarPieces.Distant, builder => Body(builder, shape, isNear: false)),
            [CarPieces.Shadow] = CarPiece.Make(CarPieces.Shadow, builder => Body(builder, shape, isNear: false)),
        };

    static void Body(MeshBuilder builder, CarShape shape, bool isNear)
    {
        var data = shape.Data;
        var (front, rear, half) = (data.FrontEnd, data.RearEnd, shape.HalfWidth(0f));
        var (middle, length) = ((front + rear) / 2, front - rear);
        builder.Slot(nameof(Finish.Paint)).Box(new(0, Deck + Height / 2, middle), new(half * 2 - 0.02f, Height - 0.06f, length - 0.02f));
        builder.Slot(nameof(Finish.Trim));
        builder.Box(new(0, Deck - 0.03f, middle), new(half * 2, 0.12f, length));
        builder.Slot(nameof(Finish.Chrome)).Box(new(0, Deck + Height - 0.02f, middle), new(half * 2, 0.05f, length));
        builder.Slot(nameof(Finish.Underbody));
        foreach (var side in new[] { -1f, 1f })
        {
            builder.Box(new(side * 0.45f, Deck - 0.24f, middle - 0.4f), new(0.10f, 0.32f, length - 1.2f));
            builder.Box(new(side * 0.62f, Deck / 2 - 0.02f, front - 2.55f), new(0.12f, Deck - 0.10f, 0.12f));
            builder.Box(new(side * 0.62f, 0.09f, front - 2.55f), new(0.26f, 0.04f, 0.26f));
            // The side guard, which keeps cyclists from getting under the trailer.
            if (isNear)
                foreach (var y in new[] { 0.58f, 0.82f })
                    builder.Box(new(side * (half - 0.04f), y, middle + 0.85f), new(0.03f, 0.12f, length - 6.4f));
        }
        builder.Tube([new(0, Deck - 0.08f, front - 1.0f), new(0, Deck - 0.22f, front - 1.0f)], 0.05f, 8);
        foreach (var z in new[] { shape.FrontWheel.Z, shape.RearWheel.Z })
            builder.Tube([new(-shape.FrontWheel.X, shape.FrontWheel.Y, z), new(shape.FrontWheel.X, shape.FrontWheel.Y, z)], 0.08f, 6);

        // A wide band along each side.
        builder.Slot(nameof(Finish.Accent));
        foreach (var side in new[] { -1f, 1f })
        {
            var x = side * (half - 0.006f);
            Span<Vector3> band =
            [
                new(x, Deck + 0.55f, rear + 0.1f),
                new(x, Deck + 1.50f, rear + 0.1f),
                new(x, Deck + 1.15f, front - 0.1f),
                new(x, Deck + 0.85f, front - 0.1f),
            ];
            if (side < 0f)
                band.Reverse();
            builder.Face(band);
        }
        if (isNear)
            Fittings(builder, front, rear, half);
        Lamps(builder, rear, half);
    }

    /// <summary>Adds the posts and straps of the curtains, door bars, and marker lamps.</summary>
    static void Fittings(MeshBuilder builder, float front, float rear, float half)
    {
        const float Spacing = 0.62f;
        foreach (var side in new[] { -1f, 1f })
        {
            builder.Slot(nameof(Finish.Trim));
            for (var z = rear + 0.4f; z < front - 0.3f; z += Spacing)
                builder.Box(new(side * half, Deck + 0.16f, z), new(0.012f, 0.30f, 0.05f));
            builder.Slot(nameof(Finish.Indicator));
            for (var z = rear + 1.5f; z < front - 0.5f; z += 2.4f)
                builder.Box(new(side * (half + 0.005f), Deck - 0.03f, z), new(0.02f, 0.05f, 0.11f));
            builder.Slot(nameof(Finish.Chrome));
            foreach (var x in new[] { 0.30f, 0.85f })
                builder.Tube([new(side * x, Deck + 0.08f, rear - 0.02f), new(side * x, Deck + Height - 0.12f, rear - 0.02f)], 0.018f, 6);
        }
        builder.Slot(nameof(Finish.Gap)).Box(new(0, Deck + Height / 2, rear + 0.008f), new(0.015f, Height - 0.12f, 0.012f));
        builder.Slot(nameof(Finish.Plate)).Box(new(0, 0.72f, rear + 0.05f), new(0.52f, 0.11f, 0.02f));
    }

    static void Lamps(MeshBuilder builder, float rear, float half)
    {
        builder.Slot(nameof(Finish.Trim)).Box(new(0, 0.62f, rear + 0.10f), new(half * 2 - 0.08f, 0.14f, 0.08f));
        foreach (var side in new[] { -1f, 1f })
        foreach (
            var (finish, x, size) in new[]
            {
                (Finish.Indicator, 1.08f, 0.07f),
                (Finish.BrakeLamp, 0.92f, 0.08f),
                (Finish.TailLamp, 0.75f, 0.08f),
            }
        )
        {
            var at = new Vector3(side * x, 0.62f, rear + 0.0575f);
            builder
                .Slot(finish.ToString())
                .Face(
                    at + new Vector3(-size, -0.055f, 0),
                    at + new Vector3(-size, 0.055f, 0),
                    at + new Vector3(size, 0.055f, 0),
                    at + new Vector3(size, -0.055f, 0)
                );
        }
    }
}
