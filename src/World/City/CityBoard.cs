using System.Numerics;

namespace ZarnWorld;

/// <summary>A board to drive through: on the way, behind a jump, or where only those come who look around.</summary>
/// <param name="Up">How high its foot stands above the ground, metres.</param>
public sealed record CityBoard(Vector2 Place, float Heading, string Reward, int Count, float Up = 0f)
{
    const int OnTheWay = 300,
        Hidden = 500,
        Jumped = 700;

    /// <summary>A pile of empty boxes waits behind it.</summary>
    public bool HasCartons => Count == OnTheWay;
    public Vector3 Cartons
    {
        get
        {
            const float behind = 9f; // metres
            var (sin, cos) = MathF.SinCos(Heading * MathF.PI / 180f);
            var place = Place + behind * new Vector2(sin, cos);
            return CityLand.On(place);
        }
    }

    /// <summary>On the beach the streets' level ends.</summary>
    public Vector3 Foot =>
        new(Place.X, (CityMap.OffShore(Place) > 0f ? CityLand.Ground(Place.X, Place.Y) : CityLand.Level(Place)) + Up, Place.Y);

    /// <summary>Nothing may stand where one drives up to it and comes out.</summary>
    public bool KeepsFree(Vector2 place)
    {
        const float beside = 2.4f,
            before = 9f,
            behind = 11f;
        var (sin, cos) = MathF.SinCos(Heading * MathF.PI / 180f);
        var (way, from) = (new Vector2(sin, cos), place - Place);
        return MathF.Abs(Vector2.Dot(from, StreetNet.LeftOf(way))) < beside && Vector2.Dot(from, way) is > -before and < behind;
    }

    /// <summary>In an order that never changes: what is saved of each goes by its number.</summary>
    public static IReadOnlyList<CityBoard> All { get; } =
    [
        // On the way: at corners of squares, before landmarks, where one comes by anyway.
        On(CitySite.Market, -34f, -56f, 40f, OnTheWay),
        On(CitySite.Church, 20f, -56f, -30f, OnTheWay),
        On(CitySite.Bank, 26f, -54f, 0f, OnTheWay),
        On(CitySite.PoliceOffice, -40f, -54f, 20f, OnTheWay),
        On(CitySite.Park, -112f, -8f, 90f, OnTheWay),
        On(CitySite.BigWheel, 44f, -50f, 0f, OnTheWay),
        On(CitySite.Port, 118f, -52f, 90f, OnTheWay),
        On(CitySite.CarPark, 0f, -56f, 90f, OnTheWay),
        // Behind jumps: in the way of who flies.
        .. CityJump.All.Where(static (_, i) => i % 3 != 2).Select(static jump => Behind(jump)),
        // For those who look around.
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

    /// <summary>Where one lands on sand it stands nearer, before the water.</summary>
    static CityBoard Behind(CityJump jump) =>
        new(jump.At(jump.LandingAt + 16f + (jump.HasSlope ? JumpRamps.SlopeLength : 0f)), jump.Heading, "CR", Jumped);

    /// <summary>Above all parked cars; the house is level, the land below it isn't.</summary>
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
