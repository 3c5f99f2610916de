using System.Numerics;

namespace ZarnWorld;

/// <summary>The smooth lines of a car's data, and the places that follow from them.</summary>
public sealed class CarShape
{
    readonly Profile halfWidth;
    readonly Profile middle;
    readonly Profile shoulder;
    readonly Profile floor;

    public CarShape(CarData data)
    {
        Data = data;
        halfWidth = new(data.HalfWidth);
        middle = new(data.Middle);
        shoulder = new(data.Shoulder);
        floor = new(data.Floor);
        var rearWidth = data.Wheels.RearWidth > 0f ? data.Wheels.RearWidth : data.Wheels.Width;
        FrontWheel = new(halfWidth[data.Wheelbase / 2] - data.Wheels.Inset - data.Wheels.Width / 2, data.Wheels.Radius, data.Wheelbase / 2);
        RearWheel = new(halfWidth[-data.Wheelbase / 2] - data.Wheels.Inset - rearWidth / 2, data.Wheels.Radius, -data.Wheelbase / 2);
        RearWheelWidth = rearWidth;
    }

    public CarData Data { get; }

    /// <summary>Centre of the right front wheel.</summary>
    public Vector3 FrontWheel { get; }
    public Vector3 RearWheel { get; }
    public float RearWheelWidth { get; }
    public float ArchRadius => Data.Wheels.Radius + Data.Wheels.Gap;

    /// <summary>Height of the floor inside.</summary>
    public float CabinFloor => floor[0f] + 0.10f;

    public float HalfWidth(float z) => halfWidth[z];

    /// <summary>It rises towards the tail, so that one sees the rear tyres stand on the road from behind.</summary>
    public float Floor(float z)
    {
        const float rise = 0.08f;
        return floor[z] + rise * TailShare(z);
    }

    /// <summary>The same at a place of the body.</summary>
    public float FloorAt(Vector3 at) => Floor(at.Z) + CornerRise(at);

    /// <param name="part">The share of the half width.</param>
    public float FloorAt(float part, float z) => Floor(z) + CornerRise(part, z);

    /// <summary>How much higher than its middle the lower edge lies here: behind the rear wheels the sides are drawn up.</summary>
    public float CornerRise(Vector3 at) => CornerRise(MathF.Abs(at.X) / HalfWidth(at.Z), at.Z);

    /// <summary>The share of the half width up to which the tail's lower edge runs straight across.</summary>
    public const float LevelTo = 0.4f;

    float CornerRise(float part, float z)
    {
        const float rise = 0.13f;
        if (Data.IsTrailer)
            return 0f;
        // Over the wheel, where the arch is cut out, so that no edge shows the step.
        var behind = Math.Clamp((RearWheel.Z - z) / ArchRadius, 0f, 1f);
        return rise * behind * Math.Clamp((part - LevelTo) / (1f - LevelTo), 0f, 1f);
    }

    /// <summary>How far the lower corners of the tail stand in, at a part of the body's height: for the same reason.</summary>
    public float Tuck(float height, float z)
    {
        const float deepest = 0.09f,
            upTo = 0.4f;
        return deepest * TailShare(z) * MathF.Max(1f - height / upTo, 0f);
    }

    /// <summary>From 0 a little behind the rear wheels to 1 at the end.</summary>
    float TailShare(float z)
    {
        const float over = 0.55f;
        if (Data.IsTrailer)
            return 0f;
        var share = Math.Clamp((Data.RearEnd + over - z) / over, 0f, 1f);
        return share * share * (3f - 2f * share);
    }

    public float Shoulder(float z) => shoulder[z];

    /// <summary>Height of bonnet, waist and boot at a part of the half width.</summary>
    public float Top(float part, float z)
    {
        var edge = shoulder[z];
        return edge + (middle[z] - edge) * (1f - MathF.Pow(MathF.Min(MathF.Abs(part), 1f), Data.Crown));
    }

    /// <summary>Distance outside the wheel arch, negative inside it. Below the axle its sides run straight down.</summary>
    public float DistanceToArch(float y, float z)
    {
        var wheel = z > 0f ? FrontWheel : RearWheel;
        var (dy, dz) = (MathF.Max(y - wheel.Y, 0f), MathF.Abs(z - wheel.Z));
        var n = Data.Wheels.ArchSquareness;
        var distance = n == 2f ? MathF.Sqrt(dy * dy + dz * dz) : MathF.Pow(MathF.Pow(dy, n) + MathF.Pow(dz, n), 1f / n);
        return distance - ArchRadius;
    }

    /// <summary>z of the body's upper front edge at a distance from the middle.</summary>
    public float NoseLine(float x) =>
        Data.FrontEnd - Data.Levels.Nose[^1] - Data.Nose.BackAt(x / (HalfWidth(Data.FrontEnd - Data.Nose.Length) - Data.Levels.Side[^1]));

    public float TailLine(float x) =>
        Data.RearEnd + Data.Levels.Tail[^1] + Data.Tail.BackAt(x / (HalfWidth(Data.RearEnd + Data.Tail.Length) - Data.Levels.Side[^1]));

    /// <summary>How far the side swells over the wheels.</summary>
    public float Flare(float y, float z)
    {
        const float Reach = 0.16f;
        var outside = MathF.Max(DistanceToArch(y, z), 0f) / Reach;
        return Data.Flare[z > 0f ? 0 : 1] * MathF.Exp(-outside * outside);
    }
}
