using System.Numerics;

namespace ZarnWorld;

/// <summary>Smooth curves from a car's data, and positions derived from them.</summary>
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

    /// <summary>Center of the right front wheel.</summary>
    public Vector3 FrontWheel { get; }
    public Vector3 RearWheel { get; }
    public float RearWheelWidth { get; }
    public float ArchRadius => Data.Wheels.Radius + Data.Wheels.Gap;

    /// <summary>Height of the floor inside the cabin.</summary>
    public float CabinFloor => floor[0f] + 0.10f;

    public float HalfWidth(float z) => halfWidth[z];

    /// <summary>
    /// Returns the height of the lower edge in the middle. It rises toward the tail, so that the rear tires are visible from behind.
    /// </summary>
    public float Floor(float z)
    {
        const float rise = 0.08f;
        return floor[z] + rise * TailShare(z);
    }

    /// <summary>Returns the height of the lower edge at a point of the body.</summary>
    public float FloorAt(Vector3 at) => Floor(at.Z) + CornerRise(at);

    /// <param name="part">Share of the half width.</param>
    public float FloorAt(float part, float z) => Floor(z) + CornerRise(part, z);

    /// <summary>
    /// Returns how much higher the lower edge is here than in the middle. Behind the rear wheels, it rises toward the sides.
    /// </summary>
    public float CornerRise(Vector3 at) => CornerRise(MathF.Abs(at.X) / HalfWidth(at.Z), at.Z);

    /// <summary>Share of the half width within which the tail's lower edge is level.</summary>
    public const float LevelShare = 0.4f;

    float CornerRise(float part, float z)
    {
        const float rise = 0.13f;
        if (Data.IsTrailer)
            return 0f;
        // The rise starts above the wheel, where the arch is cut out, so that no step is visible.
        var behind = Math.Clamp((RearWheel.Z - z) / ArchRadius, 0f, 1f);
        return rise * behind * Math.Clamp((part - LevelShare) / (1f - LevelShare), 0f, 1f);
    }

    /// <summary>Returns the inset of the tail's lower corners at a share of the body's height. It keeps the rear tires visible.</summary>
    public float CornerInset(float height, float z)
    {
        const float deepest = 0.09f;
        const float upTo = 0.4f;
        return deepest * TailShare(z) * MathF.Max(1f - height / upTo, 0f);
    }

    /// <summary>Rises smoothly from 0 near the rear wheels to 1 at the rear end.</summary>
    float TailShare(float z)
    {
        const float over = 0.55f;
        if (Data.IsTrailer)
            return 0f;
        var share = Math.Clamp((Data.RearEnd + over - z) / over, 0f, 1f);
        return share * share * (3f - 2f * share);
    }

    public float Shoulder(float z) => shoulder[z];

    /// <summary>Returns the height of the hood, the waist and the trunk at a share of the half width.</summary>
    public float Top(float part, float z)
    {
        var edge = shoulder[z];
        return edge + (middle[z] - edge) * (1f - MathF.Pow(MathF.Min(MathF.Abs(part), 1f), Data.Crown));
    }

    /// <summary>
    /// Returns the distance to the wheel arch, negative inside it. Below the axle, the sides of the arch run straight down.
    /// </summary>
    public float DistanceToArch(float y, float z)
    {
        var wheel = z > 0f ? FrontWheel : RearWheel;
        var (dy, dz) = (MathF.Max(y - wheel.Y, 0f), MathF.Abs(z - wheel.Z));
        var n = Data.Wheels.ArchSquareness;
        var distance = n == 2f ? MathF.Sqrt(dy * dy + dz * dz) : MathF.Pow(MathF.Pow(dy, n) + MathF.Pow(dz, n), 1f / n);
        return distance - ArchRadius;
    }

    /// <summary>Returns z of the body's upper front edge at a distance from the middle.</summary>
    public float NoseLine(float x) =>
        Data.FrontEnd - Data.Levels.Nose[^1] - Data.Nose.BackAt(x / (HalfWidth(Data.FrontEnd - Data.Nose.Length) - Data.Levels.Side[^1]));

    public float TailLine(float x) =>
        Data.RearEnd + Data.Levels.Tail[^1] + Data.Tail.BackAt(x / (HalfWidth(Data.RearEnd + Data.Tail.Length) - Data.Levels.Side[^1]));

    /// <summary>Returns how far the side bulges out over the wheels.</summary>
    public float Flare(float y, float z)
    {
        const float Reach = 0.16f;
        var outside = MathF.Max(DistanceToArch(y, z), 0f) / Reach;
        return Data.Flare[z > 0f ? 0 : 1] * MathF.Exp(-outside * outside);
    }
}
