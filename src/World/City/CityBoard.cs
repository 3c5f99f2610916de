using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// A board that pays a reward when a car drives through it. Boards stand along common routes, behind jumps, or in hidden places.
/// </summary>
/// <param name="Up">Height of the board's foot above the ground, in meters.</param>
public sealed record CityBoard(Vector2 Place, float Heading, string Reward, int Count, float Up = 0f)
{
    const int OnTheWay = 300;
    const int Hidden = 500;
    const int Jumped = 700;

    /// <summary>Whether a pile of empty boxes stands behind the board.</summary>
    public bool HasCartons => Count == OnTheWay;

    public Vector3 Cartons
    {
        get
        {
            const float behind = 9f; // In meters.
            var (sin, cos) = MathF.SinCos(Heading * MathF.PI / 180f);
            var place = Place + behind * new Vector2(sin, cos);
            return CityLand.On(place);
        }
    }

    /// <summary>On the beach, the streets' level no longer applies, only the ground's.</summary>
    public Vector3 Foot =>
        new(Place.X, (CityMap.OffShore(Place) > 0f ? CityLand.Ground(Place.X, Place.Y) : CityLand.Level(Place)) + Up, Place.Y);

    /// <summary>Whether a place must stay free for cars that drive through the board.</summary>
    public bool KeepsFree(Vector2 place)
    {
        const float beside = 2.4f;
        const float before = 9f;
        const float behind = 11f;
        var (sin, cos) = MathF.SinCos(Heading * MathF.PI / 180f);
        var (way, from) = (new Vector2(sin, cos), place - Place);
        return MathF.Abs(Vector2.Dot(from, StreetNet.LeftOf(way))) < beside && Vector2.Dot(from, way) is > -before and < behind;
    }

    /// <summary>The order must never change: players' saved progress refers to boards by index.</summary>
    public static IReadOnlyList<CityBoard> All { get; } =
    [
        // Along common routes: at the corners of squares and in front of landmarks.
        On(CitySite.Market, -34f, -56f, 40f, OnTheWay),
        On(CitySite.Church, 20f, -56f, -30f, OnTheWay),
        On(CitySite.Bank, 26f, -54f, 0f, OnTheWay),
        On(CitySite.PoliceOffice, -40f, -54f, 20f, OnTheWay),
        On(CitySite.Park, -112f, -8f, 90f, OnTheWay),
        On(CitySite.BigWheel, 44f, -50f, 0f, OnTheWay),
        On(CitySite.Port, 118f, -52f, 90f, OnTheWay),
        On(CitySite.CarPark, 0f, -56f, 90f, OnTheWay),
        // Behind jumps, in the path of flying cars.
        .. CityJump.All.Where(static (_, i) => i % 3 != 2).Select(static jump => Behind(jump)),
        // Hidden, for players who explore.
        On(CitySite.Gasworks, -118f, 52f, 0f, Hidden),
        On(CitySite.TruckYard, 186f, 48f, 90f, Hidden),
        On(CitySite.Lookout, -30f, 50f, 90f, Hidden),
        On(CitySite.Church, 0f, 56f, 90f, Hidden),
        On(CitySite.Canal, -228f, 0f, 90f, Hidden, CityLand.CanalFloor),
        On(CitySite.Park, 112f, 50f, 45f, Hidden),
        On(CitySite.PoliceOffice, 50f, 50f, 45f, Hidden),
        OnRoof(),
    ];

    static CityBoard On(CitySite site, float right, float back, float heading, int cash, float up = 0f) =>
        new(site.At(right, back), site.Heading + heading, "CR", cash, up);

    /// <summary>A jump that lands on sand has its board closer, to keep it out of the water.</summary>
    static CityBoard Behind(CityJump jump) =>
        new(jump.At(jump.LandingAt + 16f + (jump.HasSlope ? JumpRamps.SlopeLength : 0f)), jump.Heading, "CR", Jumped);

    /// <summary>On the roof, above all parked cars. The building is level, but the land below isn't.</summary>
    static CityBoard OnRoof()
    {
        const float above = 0.05f;
        var place = CitySite.CarPark.At(0f, 22f);
        return new(
            place,
            CitySite.CarPark.Heading + 90f,
            "CR",
            Hidden,
            CitySite.CarPark.Ground.Y - CityLand.Level(place) + 2f * ParkingHouse.Storey + above
        );
    }
}
