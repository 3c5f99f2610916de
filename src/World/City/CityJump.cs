using System.Numerics;

namespace ZarnWorld;

/// <summary>A ramp to jump from, and a slope to land on.</summary>
/// <param name="Foot">Start of the ramp.</param>
/// <param name="Heading">In degrees.</param>
/// <param name="Gap">Distance from the end of the ramp to the top of the slope, in meters.</param>
public sealed record CityJump(string Name, Vector2 Foot, float Heading, float Gap = 14f)
{
    /// <summary>Length of the straight ground before the ramp, in meters.</summary>
    public const float RunUp = 60f;

    /// <summary>Length of the straight ground behind the slope, in meters.</summary>
    public const float RunOut = 30f;

    public const float HalfWidth = 4f;

    /// <summary>Distance before the ramp that stays free, in meters.</summary>
    public float ApproachLength { get; init; } = RunUp;

    /// <summary>False where cars land on something soft.</summary>
    public bool HasSlope { get; init; } = true;

    public Vector2 Direction
    {
        get
        {
            var (sin, cos) = MathF.SinCos(Heading * MathF.PI / 180f);
            return new(sin, cos);
        }
    }

    /// <summary>Returns the point at this distance beyond the foot of the ramp.</summary>
    public Vector2 At(float meters) => Foot + Direction * meters;

    public float LandingAt => JumpRamps.Length + Gap;

    /// <summary>Whether a place must stay free for jumping cars.</summary>
    public bool KeepsFree(Vector2 position)
    {
        const float beside = 3.5f;
        var from = position - Foot;
        return MathF.Abs(Vector2.Dot(from, StreetNet.LeftOf(Direction))) < HalfWidth + beside
            && Vector2.Dot(from, Direction) is var along
            && along > -ApproachLength
            && along < LandingAt + JumpRamps.SlopeLength + RunOut;
    }

    /// <summary>Jump from quay to quay. Cars approach it from the street.</summary>
    public static readonly CityJump AcrossPort = On("Port basin, east", CitySite.Port, -36f, -34f, 90f, 18f) with { ApproachLength = 104f };

    public static IReadOnlyList<CityJump> All { get; } =
    [
        On("Truck yard, east", CitySite.TruckYard, -80f, -20f, 90f),
        On("Truck yard, west", CitySite.TruckYard, 80f, -6f, 270f),
        AcrossPort,
        On("Port basin, west", CitySite.Port, 40f, -20f, 270f, 18f),
        On("Half a bridge", CitySite.Canal, -120f, -40f, 0f, 18f),
        On("Canal, north", CitySite.Canal, 0f, -40f, 0f, 18f),
        On("Canal, south", CitySite.Canal, 120f, 40f, 180f, 18f),
        On("Fountain", CitySite.Park, -27f, 0f, 90f, 15f),
        On("Gasworks", CitySite.Gasworks, -16f, 6f, 90f),
        ToSea("Beach, west", 14f),
        ToSea("Beach, middle", 16f),
        ToSea("Beach, east", 18f),
    ];

    static CityJump On(string name, CitySite site, float right, float back, float heading, float gap = 14f) =>
        new(name, site.At(right, back), site.Heading + heading, gap);

    /// <summary>Creates a jump at the end of a street that meets the promenade, down onto the sand.</summary>
    static CityJump ToSea(string name, float column)
    {
        var (from, to) = (CityMap.Corner(column, 1f), CityMap.Corner(column, 0f));
        var direction = Vector2.Normalize(to - from);
        return new(name, to + direction * (StreetKind.Street.ToFronts + 0.8f), MathF.Atan2(direction.X, direction.Y) * 180f / MathF.PI)
        {
            HasSlope = false,
        };
    }
}
