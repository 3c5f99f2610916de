using System.Numerics;

namespace ZarnTrials;

/// <summary>Everything that the road kit can build, on one lap through the hills. The camera flies along it.</summary>
static partial class RoadScene
{
    public static readonly SceneDefinition Definition = new("road", Build);

    /// <summary>About 2.5 km long.</summary>
    static readonly RoadPoint[] Round =
    [
        new(0f, -260f)
        {
            Width = 13f,
            LeftBarrier = RoadBarrier.Rail,
            RightBarrier = RoadBarrier.Wall,
        },
        new(0f, 0f) { Width = 13f, LeftBarrier = RoadBarrier.Rail },
        new(10f, 190f, 1f) { LeftGround = Ground.Gravel, LeftBarrier = RoadBarrier.Tires },
        new(95f, 285f, 3f)
        {
            Bank = 4f,
            LeftGround = Ground.Gravel,
            LeftBarrier = RoadBarrier.Tires,
        },
        new(195f, 240f, 7f),
        new(235f, 120f, 12f) { RightBarrier = RoadBarrier.Rail },
        new(330f, 60f, 14f) { LeftGround = Ground.Sand },
        new(400f, 130f, 11f) { Bank = -3f },
        new(480f, 190f, 8f) { Cover = RoadCover.Tunnel },
        new(600f, 160f, 7f),
        new(640f, 40f, 8f) { Bank = 6f, LeftBarrier = RoadBarrier.Rail },
        new(580f, -90f, 10f) { Cover = RoadCover.Bridge },
        new(450f, -150f, 9f),
        new(390f, -260f, 5f) { Bank = 3f, RightGround = Ground.Sand },
        new(280f, -300f, 2f),
        new(190f, -230f)
        {
            Bank = -2f,
            RightGround = Ground.Gravel,
            RightBarrier = RoadBarrier.Tires,
        },
        new(130f, -330f),
        new(50f, -390f) { Bank = 4f },
    ];

    static void Build()
    {
        var sun = new SceneObject("Sun").AddComponent<Light>();
        var line = new RoadLine(Round, isClosed: true);
        var area = new Bounds(new(310f, 0f, -50f), new(1100f, 0f, 1100f));
        var terrain = new Terrain(area, 22f, [Village, Paddock], line);
        terrain.Build();
        var road = RoadBuilder.Build("Road", line, terrain).Transform;
        RoadFurniture.AnnounceBends(line, terrain, road);
        RoadFurniture.Light(line, terrain, road, 0f, 420f);
        RoadFurniture.Advertise(line, terrain, road, 8f, 245f);
        RoadsideProps.Gantry.Place(road, line.AtDistance(60f).Position);
        Scatter.Plant(terrain, area, 1f, reservedAreas: [Village, Paddock]);
        Undergrowth.SowVerges(terrain, line, road);
        BuildVillage(terrain);
        BuildPaddock(terrain);
        TimeOfDay.Noon.Apply(sun);
        sun.SceneObject.AddComponent<HourKeys>(h => h.Sun = sun);
        LineUp(line, new SceneObject("Grid").Transform);

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Far) = (62f, 2500f));
        camera.AddComponent<RoadFlight>(f => f.Line = line);
    }

    /// <summary>Places ten cars on the starting grid, from the back to the front.</summary>
    static void LineUp(RoadLine line, Transform grid)
    {
        const float lastAt = 18f;
        const float apart = 4f;
        const float aside = 2.6f;
        string[] cars = ["car2", "car16", "car34", "car11", "car10", "car39", "car15", "car36", "car19", "car42"];
        for (var i = 0; i < cars.Length; i++)
        {
            var distance = lastAt + i * apart;
            var at = line.AtDistance(distance);
            var position = at.At(i % 2 == 0 ? -aside : aside) + at.Forward * (distance - at.Distance);
            CarModels.Build(cars[i], grid).Transform.SetPositionAndRotation(position, Rotations.Look(at.Forward));
        }
    }
}
