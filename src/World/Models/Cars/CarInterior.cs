using System.Numerics;

namespace ZarnWorld;

/// <summary>Seats and dashboard, simplified because they are mostly seen through glass. The driver sits on the left.</summary>
public sealed class CarInterior
{
    readonly CarShape shape;
    readonly float halfWidth;
    readonly float roofOverSeats;

    public CarInterior(CarShape shape, CabinData cabin)
    {
        this.shape = shape;
        var seats = shape.Data.Seats;
        halfWidth = shape.HalfWidth(seats.Front) - cabin.Inset - 0.04f;
        roofOverSeats = cabin.IsOpen ? float.MaxValue : new Profile(cabin.Roof)[seats.Front - 0.15f] - 0.04f;
        DriverX = -halfWidth * 0.50f;
        // Under a low roof, the driver sits close to the floor, leans back, and is smaller.
        SeatTop = Math.Clamp(
            roofOverSeats - SittingPose.Upright,
            MathF.Min(shape.CabinFloor + 0.05f, seats.Height + 0.045f),
            seats.Height + 0.045f
        );
        Driver = SittingPose.Under(roofOverSeats - SeatTop);
        var dashZ = seats.Front + 0.98f;
        DashTop = new(DriverX, shape.Shoulder(dashZ) - 0.015f, dashZ);
        // A driver who leans back doesn't reach as far.
        var reach = 0.30f * Driver.Size - 0.0042f * MathF.Max(Driver.Lean - 30f, 0f);
        SteeringWheel = new(DriverX, MathF.Min(SeatTop + 0.32f, DashTop.Y - 0.03f), seats.Front + HipsForward + reach);
        Gauges = new(DriverX, DashTop.Y - 0.035f, DashTop.Z - 0.19f);
    }

    /// <summary>Distance from the seats' position in the car's data to the hips, in meters.</summary>
    const float HipsForward = 0.19f;

    public float DriverX { get; }

    /// <summary>Height of the seat cushions.</summary>
    public float SeatTop { get; }

    /// <summary>How the driver sits.</summary>
    public SittingPose Driver { get; }

    /// <summary>Point on the cushion below the driver's hips.</summary>
    public Vector3 DriverSeat => new(DriverX, SeatTop, shape.Data.Seats.Front + HipsForward);

    /// <summary>Point between the pedals, at the height of the ankles.</summary>
    public Vector3 Pedals => DriverSeat with { Y = shape.CabinFloor + 0.075f, Z = DriverSeat.Z + 0.76f * Driver.Size };

    public Vector3 DashTop { get; }

    /// <summary>Center of the steering wheel.</summary>
    public Vector3 SteeringWheel { get; }

    /// <summary>Center of the gauges, which face the driver.</summary>
    public Vector3 Gauges { get; }
    public const float GaugeRadius = 0.045f;
    public const float GaugeSpacing = 0.105f;

    /// <summary>Angle of a gauge's zero mark, in degrees to the left of straight up. Full scale is the same angle to the right.</summary>
    public const float NeedleAtRest = 120f;

    public void Build(MeshBuilder builder)
    {
        var seats = shape.Data.Seats;
        var floor = shape.CabinFloor;
        builder.Slot(nameof(Finish.Interior));
        builder.TaperedBox(new(0, (floor + DashTop.Y) / 2, DashTop.Z), new(halfWidth * 1.96f, DashTop.Y - floor, 0.34f), new(0.90f, 0.75f));
        builder.Box(new(0, (floor + seats.Height) / 2 + 0.02f, seats.Front + 0.35f), new(0.16f, seats.Height - floor + 0.04f, 0.9f));
        builder.TaperedBox(Gauges + new Vector3(0, 0, 0.05f), new(0.36f, 0.12f, 0.12f), new(0.9f, 0.8f));
        Gauge(-1);
        Gauge(0);
        Gauge(1);
        builder.Tube(
            [SteeringWheel + new Vector3(0f, -0.008f, 0.02f), new(DriverX, SteeringWheel.Y - 0.09f, DashTop.Z - 0.14f)],
            0.026f,
            6
        );
        Console(builder);
        BuildSeats(builder, isRound: shape.Data.Cabin!.IsOpen);

        void Gauge(int index)
        {
            builder
                .Slot(nameof(Finish.Dial))
                .Disc(Gauges + new Vector3(index * GaugeSpacing, 0, -0.0145f), -Vector3.UnitX, Vector3.UnitY, GaugeRadius, 16);
            builder.Slot(nameof(Finish.Interior));
        }
    }

    /// <param name="isRound">Whether to round the seats, for cars without a roof to hide them.</param>
    public void BuildSeats(MeshBuilder builder, bool isRound = false)
    {
        var seats = shape.Data.Seats;
        builder.Slot(nameof(Finish.Seat)).Color = SeatColor;
        foreach (var side in new[] { -1f, 1f })
            Seat(builder, DriverSeat with { X = side * halfWidth * 0.50f }, halfWidth * 0.62f, isRound);
        if (seats.Rear != 0f)
        {
            builder.TaperedBox(new(0, seats.Height - 0.03f, seats.Rear + 0.24f), new(halfWidth * 1.75f, 0.18f, 0.46f), new(0.96f, 0.95f));
            builder.TaperedBox(new(0, seats.Height + 0.25f, seats.Rear), new(halfWidth * 1.7f, 0.50f, 0.14f), new(0.92f, 0.7f), -0.09f);
        }
        builder.Color = Color.White;
    }

    Color SeatColor => Color.Parse(shape.Data.Seats.Color);

    /// <summary>Adds a strip in the color of the seats, a screen, air vents, and a gear lever.</summary>
    void Console(MeshBuilder builder)
    {
        var face = DashTop.Z - 0.158f;
        builder.Slot(nameof(Finish.Seat)).Color = SeatColor;
        builder.Box(new(halfWidth * 0.42f, DashTop.Y - 0.115f, face), new(halfWidth * 1.0f, 0.035f, 0.02f));
        builder.Color = Color.White;
        builder.Slot(nameof(Finish.Gap)).Box(new(0.02f, DashTop.Y - 0.045f, face + 0.01f), new(0.23f, 0.125f, 0.025f));
        builder
            .Slot(nameof(Finish.Gap))
            .Face(
                new(-0.085f, DashTop.Y - 0.10f, face - 0.004f),
                new(-0.085f, DashTop.Y + 0.01f, face - 0.004f),
                new(0.125f, DashTop.Y + 0.01f, face - 0.004f),
                new(0.125f, DashTop.Y - 0.10f, face - 0.004f)
            );
        builder.Slot(nameof(Finish.Gap));
        foreach (var x in new[] { 0.24f, halfWidth - 0.14f, 0.16f - halfWidth })
            builder.Box(new(x, DashTop.Y - 0.055f, face + 0.002f), new(0.13f, 0.045f, 0.02f));
        builder
            .Slot(nameof(Finish.Chrome))
            .Tube(
                [
                    new(0, shape.Data.Seats.Height + 0.02f, shape.Data.Seats.Front + 0.52f),
                    new(0, shape.Data.Seats.Height + 0.13f, shape.Data.Seats.Front + 0.50f),
                ],
                0.009f,
                5
            );
        builder
            .Slot(nameof(Finish.Interior))
            .Pod(new(0, shape.Data.Seats.Height + 0.14f, shape.Data.Seats.Front + 0.50f), new(0.045f, 0.05f, 0.045f), 2f, 6, 4);
    }

    /// <param name="at">Point below the hips. The backrest leans with the driver.</param>
    void Seat(MeshBuilder builder, Vector3 at, float width, bool isRound)
    {
        const float behindHips = 0.150f;
        var size = Driver.Size;
        builder.TaperedBox(at + new Vector3(0f, -0.085f, 0.08f), new(width, 0.17f, 0.50f), new(0.92f, 0.94f));
        var transform = builder.Place;
        builder.Place =
            Matrix4x4.CreateRotationX(-Driver.BackAngle * (MathF.PI / 180f))
            * Matrix4x4.CreateTranslation(at + new Vector3(0f, 0.08f, 0f))
            * transform;
        if (isRound)
        {
            builder.Pod(new(0f, 0.21f * size, -behindHips), new(width * 0.96f, 0.66f * size, 0.15f), 3.4f, 14, 6);
            builder.Pod(new(0f, 0.57f * size, -behindHips + 0.01f), new(width * 0.54f, 0.17f, 0.10f), 3f, 12, 5);
        }
        else
        {
            builder.TaperedBox(new(0f, 0.21f * size, -behindHips), new(width, 0.60f * size, 0.09f), new(0.82f, 0.75f));
            builder.TaperedBox(new(0f, 0.59f * size, -behindHips + 0.01f), new(width * 0.52f, 0.14f, 0.07f), new(0.85f, 0.8f));
        }
        builder.Place = transform;
    }

    /// <summary>Adds the steering wheel around its hub, in the xy plane. z points along the column, away from the driver.</summary>
    public static void Wheel(MeshBuilder builder)
    {
        const float Radius = 0.175f;
        var ring = Enumerable
            .Range(0, 15)
            .Select(i => new Vector3(MathF.Sin(i * MathF.Tau / 14) * Radius, MathF.Cos(i * MathF.Tau / 14) * Radius, 0))
            .ToArray();
        builder.Slot(nameof(Finish.Interior)).Tube(ring, 0.014f, 4);
        builder.TaperedBox(new(0, 0, 0.005f), new(0.11f, 0.09f, 0.04f), new(0.8f, 1f));
        builder.Slot(nameof(Finish.Trim));
        builder.Box(new(0, 0, 0.01f), new(Radius * 2, 0.026f, 0.012f));
        builder.Box(new(0, -Radius / 2, 0.01f), new(0.03f, Radius, 0.012f));
        builder.Slot(nameof(Finish.Badge)).Disc(new(0, 0, -0.0165f), -Vector3.UnitX, Vector3.UnitY, 0.024f, 12);
    }

    /// <summary>Adds a needle that points up and rotates around its bottom end. It faces the driver.</summary>
    public static void Needle(MeshBuilder builder) =>
        builder
            .Slot(nameof(Finish.BrakeLamp))
            .Face(
                new(-0.004f, -0.008f, 0),
                new(-0.0015f, GaugeRadius * 0.85f, 0),
                new(0.0015f, GaugeRadius * 0.85f, 0),
                new(0.004f, -0.008f, 0)
            );

    public static void Lamp(MeshBuilder builder, string slot) =>
        builder.Slot(slot).Disc(Vector3.Zero, -Vector3.UnitX, Vector3.UnitY, 0.007f, 8);
}
