using System.Numerics;

namespace ZarnWorld;

/// <summary>Parts that only some cars have: rails, bars, hoops, a spare wheel, police lights.</summary>
public static class BodyExtras
{
    public static void Build(MeshBuilder builder, CarSkins skins, Extra extra, bool isPlain = false)
    {
        var shape = skins.Shape;
        var data = shape.Data;
        var cabin = data.Cabin;
        var (roofFront, roofRear) = cabin is null ? (0f, 0f) : (cabin.Screen[1] - 0.18f, cabin.Back[1] + 0.12f);
        switch (extra)
        {
            case Extra.TruckFrame:
                TruckFrame.Build(builder, shape, isPlain);
                break;
            case Extra.RoofRails:
                builder.Slot(nameof(Finish.Trim));
                EachSide(side =>
                    builder.Tube(
                        [
                            Roof(side, 0.72f, roofFront, 0f),
                            Roof(side, 0.72f, roofFront - 0.10f, 0.045f),
                            Roof(side, 0.72f, (roofFront + roofRear) / 2, 0.05f),
                            Roof(side, 0.72f, roofRear + 0.10f, 0.045f),
                            Roof(side, 0.72f, roofRear, 0f),
                        ],
                        0.014f,
                        5
                    )
                );
                break;
            case Extra.RoofRack:
                builder.Slot(nameof(Finish.Trim));
                EachSide(side => builder.Tube([Roof(side, 0.70f, roofFront, 0.10f), Roof(side, 0.70f, roofRear, 0.10f)], 0.016f, 5));
                for (var i = 0; i < 6; i++)
                {
                    var z = float.Lerp(roofFront, roofRear, i / 5f);
                    var (left, right) = (Roof(-1f, 0.70f, z, 0.10f), Roof(1f, 0.70f, z, 0.10f));
                    var down = new Vector3(0, -0.11f, 0);
                    builder.Tube(i % 5 == 0 ? [left + down, left, right, right + down] : [left, right], 0.011f, 4);
                }
                break;
            case Extra.LightBar:
                var bar = Roof(1f, 0f, roofFront, 0.07f);
                builder.Slot(nameof(Finish.Trim)).Box(bar, new(1.0f, 0.07f, 0.07f));
                for (var i = 0; i < 5; i++)
                {
                    var at = bar + new Vector3((i - 2) * 0.195f, 0, 0.0365f);
                    builder
                        .Slot(nameof(Finish.HeadLamp))
                        .Face(
                            at + new Vector3(0.085f, -0.025f, 0),
                            at + new Vector3(0.085f, 0.025f, 0),
                            at + new Vector3(-0.085f, 0.025f, 0),
                            at + new Vector3(-0.085f, -0.025f, 0)
                        );
                }
                break;
            case Extra.PoliceLights:
                var on = Roof(1f, 0f, (roofFront + roofRear) / 2 + 0.15f, 0.055f);
                builder.Slot(nameof(Finish.Trim)).Box(on - new Vector3(0, 0.035f, 0), new(1.04f, 0.03f, 0.24f));
                builder
                    .Slot(nameof(Finish.Blue))
                    .TaperedBox(on + new Vector3(0.33f, 0.02f, 0), new(0.40f, 0.085f, 0.24f), new(0.94f, 0.7f));
                builder
                    .Slot(nameof(Finish.BrakeLamp))
                    .TaperedBox(on + new Vector3(-0.33f, 0.02f, 0), new(0.40f, 0.085f, 0.24f), new(0.94f, 0.7f));
                builder.Slot(nameof(Finish.HeadLamp)).TaperedBox(on + new Vector3(0, 0.015f, 0), new(0.25f, 0.07f, 0.22f), new(1f, 0.7f));
                break;
            case Extra.BullBar:
                builder.Slot(nameof(Finish.Trim));
                var (front, low, high) = (
                    data.FrontEnd + 0.09f,
                    shape.Floor(data.FrontEnd) + 0.10f,
                    shape.Top(0f, data.FrontEnd - 0.1f) - 0.06f
                );
                EachSide(side =>
                    builder.Tube(
                        [
                            new(side * 0.36f, low, front - 0.20f),
                            new(side * 0.36f, low + 0.02f, front),
                            new(side * 0.34f, high, front),
                            new(side * 0.30f, high + 0.03f, front - 0.10f),
                        ],
                        0.026f,
                        6
                    )
                );
                builder.Tube(
                    [
                        new(-0.62f, (low + high) / 2, front - 0.16f),
                        new(-0.40f, (low + high) / 2, front + 0.01f),
                        new(0.40f, (low + high) / 2, front + 0.01f),
                        new(0.62f, (low + high) / 2, front - 0.16f),
                    ],
                    0.022f,
                    6
                );
                builder.Tube([new(-0.34f, high, front), new(0.34f, high, front)], 0.022f, 6);
                break;
            case Extra.SpareWheel:
                var (radius, width) = (data.Wheels.Radius * 0.97f, data.Wheels.Width * 0.9f);
                var behind = skins.Cabin?.Hit(new(0.01f, shape.Floor(0f) + radius * 2f, data.RearEnd - 1f), Vector3.UnitZ)?.Position.Z
                    ?? data.RearEnd;
                builder.Place =
                    Matrix4x4.CreateRotationY(MathF.PI / 2)
                    * Matrix4x4.CreateTranslation(
                        0,
                        shape.Shoulder(data.RearEnd) - 0.02f,
                        MathF.Min(behind, data.RearEnd) - width / 2 - 0.02f
                    );
                builder
                    .Slot(WheelSlots.Tire)
                    .Lathe(
                        [
                            new(-width / 2, 0f),
                            new(-width / 2, radius * 0.94f),
                            new(-width * 0.36f, radius),
                            new(width * 0.36f, radius),
                            new(width / 2, radius * 0.94f),
                            new(width / 2, radius * 0.62f),
                        ],
                        isPlain ? 10 : 20
                    );
                builder
                    .Slot(nameof(Finish.PaintPlain))
                    .Lathe(
                        [new(width * 0.5f, radius * 0.64f), new(width * 0.56f, radius * 0.55f), new(width * 0.58f, 0f)],
                        isPlain ? 10 : 20
                    );
                builder.Place = Matrix4x4.Identity;
                break;
            case Extra.RollHoops:
                builder.Slot(nameof(Finish.Chrome));
                var seat = data.Seats.Front - 0.22f;
                var height = shape.Top(0f, seat) + 0.26f;
                EachSide(side =>
                    builder.Tube(
                        [
                            new(side * 0.18f, height - 0.36f, seat),
                            new(side * 0.19f, height - 0.05f, seat),
                            new(side * 0.26f, height, seat),
                            new(side * 0.46f, height, seat),
                            new(side * 0.53f, height - 0.05f, seat),
                            new(side * 0.54f, height - 0.36f, seat),
                        ],
                        0.018f,
                        6
                    )
                );
                break;
            case Extra.SoftTop:
                var fold = (data.Seats.Front - 0.30f + cabin!.Back[0]) / 2;
                builder
                    .Slot(nameof(Finish.Trim))
                    .Pod(
                        new(0, shape.Top(0.5f, fold) + 0.01f, fold),
                        new(shape.HalfWidth(fold) * 1.62f, 0.17f, MathF.Abs(data.Seats.Front - 0.30f - cabin.Back[0]) + 0.10f),
                        3.4f,
                        isPlain ? 8 : 14,
                        isPlain ? 3 : 5
                    );
                break;
            case Extra.Snorkel:
                builder.Slot(nameof(Finish.Trim));
                var foot = cabin!.Screen[0];
                builder.Tube(
                    [
                        new(shape.HalfWidth(foot) - 0.08f, shape.Shoulder(foot) - 0.05f, foot + 0.12f),
                        new(shape.HalfWidth(foot) - 0.05f, shape.Shoulder(foot) + 0.05f, foot + 0.06f),
                        Roof(1f, 1.03f, cabin.Screen[1], -0.02f),
                        Roof(1f, 1.03f, cabin.Screen[1], 0.12f),
                    ],
                    0.032f,
                    6
                );
                break;
        }

        static void EachSide(Action<float> build)
        {
            build(-1f);
            build(1f);
        }

        Vector3 Roof(float side, float part, float z, float above)
        {
            var x = part * (shape.HalfWidth(z) - cabin!.Inset - cabin.Lean);
            var y = skins
                .Cabin!.Hit(new(MathF.Min(x, shape.HalfWidth(z) - cabin.Inset - cabin.Lean - cabin.Edge) + 0.001f, 5f, z), -Vector3.UnitY)
                ?.Position.Y
                ?? 1.4f;
            return new(side * x, y + above, z);
        }
    }
}
