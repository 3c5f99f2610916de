using System.Numerics;

namespace ZarnWorld;

/// <summary>A steep street lined with houses, with a view of the hills at its end.</summary>
public static class HillPlace
{
    const float Width = 13f;
    const float Steepness = 0.085f;

    /// <summary>Z coordinate at which the street begins to climb.</summary>
    const float ClimbStartZ = -50f;

    /// <summary>Z coordinate at which the climb ends.</summary>
    const float ClimbEndZ = 90f;

    /// <summary>Half the length, in meters, of the stretch over which the slope changes at each end of the climb.</summary>
    const float EaseDistance = 14f;

    /// <summary>Distance from the middle of the street to the cars parked at either curb, in meters.</summary>
    const float BesideCurb = 5.1f;

    static readonly RoadPoint[] Street =
    [
        .. Enumerable
            .Range(0, 23)
            .Select(i => -130f + i * 12f)
            .Select(z => new RoadPoint(0f, z, HeightAt(z))
            {
                Width = Width,
                LeftGround = Ground.Concrete,
                RightGround = Ground.Concrete,
            }),
    ];

    /// <summary>Incline of the street where the player parks, in degrees.</summary>
    public static float Slope => MathF.Atan(Steepness) * 180f / MathF.PI;

    /// <summary>The gap between two parked cars on the right, halfway up the hill.</summary>
    public static (Vector3 Position, float Heading) Curb => (new(BesideCurb, HeightAt(16f) + 0.01f, 16f), 0f);

    public static Place Place { get; } =
        new()
        {
            Name = "Hill",
            Area = new(new(0f, 0f, 10f), new(520f, 0f, 560f)),
            Land = new()
            {
                Hilliness = 5f,
                Shape = (_, z) => HeightAt(z),
                RoadReach = 20f,
                MountainHeight = 220f,
            },
            SideRoads = [Street],
            Furnish = Furnish,
        };

    static float HeightAt(float z)
    {
        return Steepness * (Bend(z - ClimbStartZ) - Bend(z - ClimbEndZ));

        static float Bend(float beyond) =>
            beyond switch
            {
                < -EaseDistance => 0f,
                > EaseDistance => beyond,
                _ => (beyond + EaseDistance) * (beyond + EaseDistance) / (4f * EaseDistance),
            };
    }

    static void Furnish(PlaceSite site)
    {
        var line = new RoadLine(Street, isClosed: false);
        RoadFurniture.Light(line, site.Terrain, site.Part("Lamps"), 14f, line.Length - 20f, spacing: 38f);
        Frontage.Build(
            line,
            site.Terrain,
            site.Part("Fronts"),
            (number, _) => number % 6 == 5 ? Buildings.Shops[number % 4] : Buildings.Houses[number % 4],
            setBack: 5.5f
        );
        // Houses on the parallel streets.
        var behind = site.Part("Behind");
        for (var z = -100f; z < 130f; z += 15f)
            foreach (var x in (float[])[-52f, -34f, 34f, 52f])
                if ((int)(x + z) % 5 != 0)
                    Buildings.BackRowHouses[(int)MathF.Abs(x + z) % 4].Place(behind, site.OnGround(x, z), x < 0f ? 90f : -90f);
        var curb = site.Part("Kerb");
        for (var i = -5; i <= 9; i++)
            if (i != 0)
                Park(BesideCurb, Curb.Position.Z + i * 7f, i + 5);
        for (var i = 0; i < 9; i++)
            if (i % 3 != 1)
                Park(-BesideCurb, -44f + i * 13f, i + 3);
        for (var i = 0; i < 16; i++)
            Trees.Broadleaves[i % 4].Place(curb, site.OnGround(i % 2 == 0 ? 9.6f : -9.6f, -96f + i * 12.5f), i * 50f, 0.5f);
        Scatter
            .Plant(site.Terrain, site.Place.Area, 0.9f, seed: 14, reservedAreas: [new(Vector3.Zero, new(130f, 0f, 290f))])
            .Transform.SetParent(site.Root);

        void Park(float x, float z, int model)
        {
            var car = ParkedCars.Models[model % ParkedCars.Models.Length].Place(curb, new(x, HeightAt(z) + 0.01f, z));
            var uphill = Vector3.Normalize(new(0f, HeightAt(z + 1f) - HeightAt(z - 1f), 2f));
            car.Transform.Rotation = Rotations.Look(x > 0f ? uphill : -uphill); // Traffic keeps to the right.
        }
    }
}
