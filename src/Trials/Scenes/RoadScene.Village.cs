using System.Numerics;

namespace ZarnTrials;

static partial class RoadScene
{
    /// <summary>Level ground for the village to the left of the start.</summary>
    static readonly Bounds Village = new(new(-82f, 0f, -85f), new(120f, 0f, 350f));

    /// <summary>Level ground for the stands and the paddock to the right of the start.</summary>
    static readonly Bounds Paddock = new(new(66f, 0f, -120f), new(104f, 0f, 260f));

    static readonly Bounds Lane = new(new(-61f, 0f, -130f), new(7f, 0f, 210f));
    static readonly Bounds CarPark = new(new(66f, 0f, -175f), new(19f, 0f, 62f));
    static readonly Bounds PitLane = new(new(31f, 0f, -80f), new(11f, 0f, 74f));

    static void BuildVillage(Terrain terrain)
    {
        var village = new SceneObject("Village").Transform;
        Yard.Lay(village, Lane);
        for (var i = 0; i < 7; i++)
        {
            var z = -222f + i * 29f;
            Buildings.Houses[i % 4].Place(village, new(-43f, 0f, z), 90f);
            if (i < 5)
                Buildings.Houses[(i + 2) % 4].Place(village, new(-80f, 0f, z + 9f), -90f);
            else
                Buildings.Shops[i % 4].Place(village, new(-79f, 0f, z + 9f), -90f);
            Boundaries.Hedge(village, terrain, new(-54f, z + 9f), new(-30f, z + 9f));
            RoadsideProps.Lamp.Place(village, new(-65.5f, 0f, z - 4f));
            ParkedCars.Models[i].Place(village, new(-59f, 0.05f, z + 10f + i % 3), i % 2 * 180f);
        }
        Boundaries.Hedge(village, terrain, new(-30f, -235f), new(-30f, -30f));
        for (var i = 0; i < 4; i++)
            Buildings.Towers[i].Place(village, new(-95f - i % 2 * 30f, 0f, 0f + i * 24f), 90f);
        for (var i = 0; i < 9; i++)
            Trees.Broadleaves[i % 4].Place(village, new(-36f + i % 3, 0f, -236f + i * 25f), i * 77f, 0.7f);
    }

    static void BuildPaddock(Terrain terrain)
    {
        var paddock = new SceneObject("Paddock").Transform;
        Raceway.Stand(blocks: 5).Place(paddock, new(17f, 0f, -190.6f), 90f);
        Raceway.Pits(garages: 10).Place(paddock, new(37f, 0f, -85f), 90f);
        for (var i = 0; i < 6; i++)
            Raceway.Flags[i % 5].Place(paddock, new(14f, 0f, -137f + i * 18f), 20f);
        Yard.Lay(paddock, PitLane, Ground.Concrete);
        for (var i = 0; i < 8; i++)
            RoadsideProps.Cone.Place(paddock, new(27f + i % 2 * 0.6f, 0.05f, -114f + i * 1.8f));
        Yard.Lay(paddock, CarPark, hasBays: true);
        var random = new Random(11);
        foreach (var (place, heading) in Yard.Bays(CarPark))
            if (random.NextSingle() < 0.6f)
                ParkedCars
                    .Models[random.Next(8)]
                    .Place(paddock, place, heading + (random.Next(3) == 0 ? 180f : 0f) + random.NextSingle() * 3f);
        for (var i = 0; i < 7; i++)
            Raceway.Tents[i % 5].Place(paddock, new(58f + i % 2 * 7f, 0f, -118f + i * 7f), 0f);
        for (var i = 0; i < 2; i++)
            Buildings.Warehouses[i].Place(paddock, new(92f, 0f, -120f + i * 40f), 90f);
        Boundaries.Fence(paddock, terrain, new(14f, -246f), new(112f, -246f), new(112f, -150f));
    }
}
