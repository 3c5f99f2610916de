using System.Numerics;

namespace ZarnWorld;

/// <summary>A modern circuit under a wide sky: stands and pits along the straight, gravel traps, three spots to pass.</summary>
public static class RacewayPlace
{
    const float Wide = 14f;

    static readonly Bounds Paddock = new(new(70f, 0f, -60f), new(100f, 0f, 260f)), Stands = new(new(-46f, 0f, -60f), new(64f, 0f, 420f));

    /// <summary>Before the garages, nose to them.</summary>
    public static (Vector3 Position, float Heading) PitBox => (new(33.4f, 0.05f, -57f), 90f);

    public static Place Place { get; } = new()
    {
        Name = "Raceway",
        Area = new(new(210f, 0f, -20f), new(980f, 0f, 1080f)),
        Land = new() { Hilliness = 12f },
        Plots = [Paddock, Stands],
        StartLineAt = 270f,
        BestBendAt = 450f,
        CheckpointsAt = [430f, 860f, 1290f, 1720f],
        Round =
        [
            new(0f, -300f) { Width = Wide },
            new(0f, -200f) { Width = Wide },
            new(0f, 0f) { Width = Wide },
            new(0f, 190f) { Width = Wide, LeftSide = Ground.Gravel, LeftBarrier = RoadBarrier.Tyres },
            new(8f, 262f) { Width = Wide, Bank = 2f, LeftSide = Ground.Gravel, LeftBarrier = RoadBarrier.Tyres },
            new(50f, 312f) { Width = Wide, Bank = 3f, LeftSide = Ground.Gravel, LeftBarrier = RoadBarrier.Tyres },
            new(112f, 296f) { Width = Wide, LeftSide = Ground.Gravel },
            new(128f, 232f) { Width = Wide },
            new(150f, 160f) { Width = Wide },
            new(212f, 120f, 2f) { Width = Wide },
            new(292f, 138f, 5f) { Width = Wide, LeftSide = Ground.Gravel },
            new(352f, 190f, 7f) { Width = Wide, LeftSide = Ground.Gravel, LeftBarrier = RoadBarrier.Tyres },
            new(420f, 176f, 7f) { Width = Wide, Bank = 2f, LeftSide = Ground.Gravel, LeftBarrier = RoadBarrier.Tyres },
            new(446f, 108f, 5f) { Width = Wide },
            new(418f, 40f, 4f) { Width = Wide },
            new(352f, 6f, 3f) { Width = Wide },
            new(268f, 4f, 2f) { Width = Wide },
            new(196f, -8f, 1f) { Width = Wide, RightSide = Ground.Gravel, RightBarrier = RoadBarrier.Tyres },
            new(160f, -64f) { Width = Wide, Bank = -2f, RightSide = Ground.Gravel, RightBarrier = RoadBarrier.Tyres },
            new(196f, -122f) { Width = Wide },
            new(268f, -150f) { Width = Wide },
            new(300f, -214f) { Width = Wide, LeftSide = Ground.Gravel },
            new(276f, -288f) { Width = Wide, LeftSide = Ground.Gravel },
            new(206f, -330f) { Width = Wide },
            new(110f, -372f) { Width = Wide, Bank = 2f, LeftSide = Ground.Gravel, LeftBarrier = RoadBarrier.Tyres },
            new(36f, -366f) { Width = Wide, Bank = 2f, LeftSide = Ground.Gravel, LeftBarrier = RoadBarrier.Tyres },
        ],
        Furnish = Furnish,
    };

    static void Furnish(PlaceSite site)
    {
        RoadFurniture.AnnounceBends(site.Round, site.Terrain, site.Part("Signs"));
        RoadFurniture.Advertise(site.Round, site.Terrain, site.Part("Boards"), 60f, 250f);
        var start = site.Round.AtDistance(site.Place.StartLineAt);
        var stands = site.Part("Stands");
        StreetThings.Gantry.Place(stands, start.Position);
        for (var i = 0; i < 3; i++) Raceway.Stand(blocks: 4).Place(stands, new(-19f, 0f, -150f + i * 62f), -90f);
        for (var i = 0; i < 8; i++) Raceway.Flags[i % 5].Place(stands, new(-14f, 0f, -180f + i * 24f), 20f);
        var paddock = site.Part("Paddock");
        Raceway.Pits(garages: 14).Place(paddock, new(38f, 0f, -60f), 90f);
        Yard.Lay(paddock, new(new(30f, 0f, -60f), new(14f, 0f, 110f)), Ground.Concrete);
        // Two rivals are being worked on.
        foreach (var z in (float[])[-63.5f, -50.5f]) ParkedCars.Models[4].Place(paddock, new(33.6f, 0.05f, z), 90f);
        for (var i = 0; i < 8; i++) Raceway.Tents[i % 5].Place(paddock, new(62f + i % 2 * 9f, 0f, -100f + i * 10f));
        for (var i = 0; i < 3; i++) Buildings.Warehouses[i].Place(paddock, new(100f, 0f, -130f + i * 46f), 90f);
        Scatter.Plant(site.Terrain, site.Place.Area, 0.6f, keepsFree: site.Place.Plots).Transform.SetParent(site.Root);
        Undergrowth.SowVerges(site.Terrain, site.Round, site.Part("Verges"));
    }
}
