using System.Numerics;

namespace ZarnWorld;

/// <summary>A parking garage in the middle of a town. The top one of its three levels is the open roof.</summary>
public static class ParkingGaragePlace
{
    static readonly RoadPoint[] Street =
    [
        .. ((float[])[-230f, -110f, 0f, 110f, 230f]).Select(x => new RoadPoint(x, -56f)
        {
            Width = 11f,
            LeftGround = Ground.Concrete,
            RightGround = Ground.Concrete,
        }),
    ];

    /// <summary>Distance from the center of a bay to the pillars beside it, in meters.</summary>
    const float BesidePillars = 1.8f;

    /// <summary>A bay on the roof, with the heading of a car parked nose in.</summary>
    public static (Vector3 Position, float Heading) OnRoof => (new(14.4f, 2f * ParkingGarage.FloorHeight + 0.05f, 3.05f), 90f);

    /// <summary>Waypoints from the street up both ramps to the roof. Heading and slope are in degrees.</summary>
    public static (Vector3 Position, float Heading, float Slope)[] PathToRoof { get; } =
    [
        (new(20.3f, 0.05f, -32f), 0f, 0f),
        (new(20.3f, 0.05f, -22f), 0f, 0f),
        (OnRamp(20.3f, 0), 0f, ParkingGarage.RampSlope),
        (OnFloor(19f, 1, 20f), -45f, 0f),
        (OnFloor(8f, 1, 23f), -90f, 0f),
        (OnFloor(-8f, 1, 23f), -90f, 0f),
        (OnFloor(-19.5f, 1, 20f), 200f, 0f),
        (OnRamp(-20.3f, 1), 180f, ParkingGarage.RampSlope),
        (OnFloor(-19f, 2, -20f), 135f, 0f),
        (OnFloor(-8f, 2, -23f), 90f, 0f),
        (OnFloor(3f, 2, -21f), 55f, 0f),
        (OnFloor(6.7f, 2, -10f), 0f, 0f),
    ];

    static Vector3 OnFloor(float x, int floor, float z) => new(x, floor * ParkingGarage.FloorHeight + 0.05f, z);

    static Vector3 OnRamp(float x, int from) => new(x, (from + 0.5f) * ParkingGarage.FloorHeight + 0.05f, 0f);

    /// <summary>A bay on the ground floor with a pillar at each corner.</summary>
    public static (Vector3 Position, float Heading) BetweenPillars => (new(2.9f, 0.05f, 3.05f), -90f);

    public static Place Place { get; } =
        new()
        {
            Name = "Car park",
            Area = new(Vector3.Zero, new(560f, 0f, 560f)),
            Land = new()
            {
                Hilliness = 8f,
                Cover = Ground.Concrete,
                Color = new(0.52f, 0.51f, 0.49f),
                MountainColor = new(0.3f, 0.34f, 0.3f),
                MountainHeight = 130f,
            },
            Plots = [new(new(0f, 0f, 30f), new(380f, 0f, 250f))],
            SideRoads = [Street],
            Furnish = Furnish,
        };

    static void Furnish(PlaceSite site)
    {
        var house = site.Part("House");
        var bay = BetweenPillars.Position;
        ParkingGarage.Build(
            house,
            new(bay.X - 2.5f, 0f, bay.Z - BesidePillars),
            new(bay.X - 2.5f, 0f, bay.Z + BesidePillars),
            new(bay.X + 2.1f, 0f, bay.Z - BesidePillars),
            new(bay.X + 2.1f, 0f, bay.Z + BesidePillars)
        );
        Yard.Lay(house, new(new(8f, 0f, -39.5f), new(31.2f, 0f, 19f)));
        ParkCars(house);

        var street = site.Part("Street");
        var line = new RoadLine(Street, isClosed: false);
        RoadFurniture.Light(line, site.Terrain, street, 10f, line.Length - 20f, spacing: 40f);
        for (var i = 0; i < 12; i++)
            Buildings.Shops[i % 4].Place(street, site.OnGround(-80f + i * 12.4f, -74f), 180f);
        // Trees in a belt around the garage.
        var random = new Random(12);
        for (var i = 0; i < 60; i++)
        {
            var position = site.OnGround(random.Next(-120, 120), random.Next(-44, 120));
            var isFree = MathF.Abs(position.X) is > 34f and < 44f || MathF.Abs(position.X) < 44f && position.Z is > 42f and < 52f;
            if (isFree)
                Trees.Broadleaves[i % 4].Place(street, position, i * 50f, 0.55f + random.NextSingle() * 0.4f);
        }
        // Blocks of houses outside that belt, with streets between them.
        var blocks = site.Part("Blocks");
        for (var x = -144f; x <= 144f; x += 18f)
        for (var z = -36f; z <= 130f; z += 16f)
            if ((MathF.Abs(x) > 48f || z > 56f) && random.Next(5) > 0 && (int)(x / 18f + 8f) % 4 != 0)
                Buildings.BackRowHouses[random.Next(4)].Place(blocks, site.OnGround(x, z), random.Next(2) * 90f);
        // Distant towers close off the view from the roof but leave the sky visible.
        var towers = site.Part("Towers");
        for (var i = 0; i < 22; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 22f);
            var position = site.OnGround(sin * (120f + random.NextSingle() * 70f), 30f + cos * (125f + random.NextSingle() * 60f));
            Buildings.Towers[random.Next(4)].Place(towers, position, random.Next(4) * 90f, 0.9f + random.NextSingle() * 0.3f);
        }
    }

    /// <summary>Parks cars in half of the bays, but never in or next to a bay that a parking stage uses.</summary>
    static void ParkCars(Transform parent)
    {
        const float clearance = 3.3f;
        var random = new Random(6);
        for (var floor = 0; floor <= 2; floor++)
            foreach (var lane in ParkingGarage.Lanes(floor))
            foreach (var (position, heading) in Yard.Bays(lane))
            {
                var (isTaken, model) = (random.NextSingle() < 0.5f, random.Next(ParkedCars.Models.Length));
                if (
                    isTaken
                    && Vector3.Distance(position, OnRoof.Position) > clearance
                    && Vector3.Distance(position, BetweenPillars.Position) > clearance
                )
                    ParkedCars.Models[model].Place(parent, position, heading + random.NextSingle() * 3f);
            }
    }
}
