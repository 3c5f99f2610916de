using System.Numerics;

namespace ZarnWorld;

/// <summary>A ramp to fly from, and a slope that takes who lands.</summary>
/// <param name="Foot">Where the ramp begins.</param>
/// <param name="Heading">Degrees.</param>
/// <param name="Gap">From the ramp's end to the top of the slope, metres.</param>
public sealed record CityJump(string Name, Vector2 Foot, float Heading, float Gap = 14f)
{
    /// <summary>Metres of straight ground before the ramp, and behind the slope.</summary>
    public const float RunUp = 60f,
        RunOut = 30f;
    public const float HalfWidth = 4f;

    /// <summary>Metres before the ramp that stay free.</summary>
    public float Before { get; init; } = RunUp;

    /// <summary>None where one lands in something soft.</summary>
    public bool HasSlope { get; init; } = true;

    public Vector2 Way
    {
        get
        {
            var (sin, cos) = MathF.SinCos(Heading * MathF.PI / 180f);
            return new(sin, cos);
        }
    }

    /// <summary>The place that many metres on from the ramp's foot.</summary>
    public Vector2 At(float metres) => Foot + Way * metres;

    public float LandingAt => JumpRamps.Length + Gap;

    /// <summary>Nothing may stand in its way.</summary>
    public bool KeepsFree(Vector2 place)
    {
        const float beside = 3.5f;
        var from = place - Foot;
        return MathF.Abs(Vector2.Dot(from, StreetNet.LeftOf(Way))) < HalfWidth + beside
            && Vector2.Dot(from, Way) is var along
            && along > -Before
            && along < LandingAt + JumpRamps.SlopeLength + RunOut;
    }

    /// <summary>From quay to quay; one drives up to it from the street.</summary>
    public static readonly CityJump AcrossPort = On("Port basin, east", CitySite.Port, -36f, -34f, 90f, 18f) with { Before = 104f };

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

    /// <summary>Down a street that ends at the promenade, and off it onto the sand.</summary>
    static CityJump ToSea(string name, float column)
    {
        var (from, to) = (CityMap.Corner(column, 1f), CityMap.Corner(column, 0f));
        var way = Vector2.Normalize(to - from);
        return new(name, to + way * (StreetKind.Street.ToFronts + 0.8f), MathF.Atan2(way.X, way.Y) * 180f / MathF.PI) { HasSlope = false };
    }
}
