using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Everything that the road kit lays, on one round through the hills; the camera flies along it.</summary>
static class RoadScene
{
    public static readonly SceneDefinition Definition = new("road", Build);

    /// <summary>About two and a half kilometres.</summary>
    static readonly RoadPoint[] Round =
    [
        new(0f, -260f) { Width = 13f, LeftBarrier = RoadBarrier.Rail, RightBarrier = RoadBarrier.Wall },
        new(0f, 0f) { Width = 13f, LeftBarrier = RoadBarrier.Rail },
        new(10f, 190f, 1f) { LeftSide = Ground.Gravel, LeftBarrier = RoadBarrier.Tyres },
        new(95f, 285f, 3f) { Bank = 4f, LeftSide = Ground.Gravel, LeftBarrier = RoadBarrier.Tyres },
        new(195f, 240f, 7f),
        new(235f, 120f, 12f) { RightBarrier = RoadBarrier.Rail },
        new(330f, 60f, 14f) { LeftSide = Ground.Sand },
        new(400f, 130f, 11f) { Bank = -3f },
        new(480f, 190f, 8f) { Cover = RoadCover.Tunnel },
        new(600f, 160f, 7f),
        new(640f, 40f, 8f) { Bank = 6f, LeftBarrier = RoadBarrier.Rail },
        new(580f, -90f, 10f) { Cover = RoadCover.Bridge },
        new(450f, -150f, 9f),
        new(390f, -260f, 5f) { Bank = 3f, RightSide = Ground.Sand },
        new(280f, -300f, 2f),
        new(190f, -230f) { Bank = -2f, RightSide = Ground.Gravel, RightBarrier = RoadBarrier.Tyres },
        new(130f, -330f),
        new(50f, -390f) { Bank = 4f },
    ];

    static void Build()
    {
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        var line = new RoadLine(Round, isClosed: true);
        var area = new Bounds(new(310f, 0f, -50f), new(1100f, 0f, 1100f));
        var terrain = new Terrain(area, 22f, line);
        terrain.Build();
        var road = RoadBuilder.Build("Road", line, terrain).Transform;
        RoadFurniture.AnnounceBends(line, terrain, road);
        RoadFurniture.Light(line, terrain, road, 0f, 200f);
        StreetThings.Gantry.Place(road, line.AtDistance(60f).Position);
        Scatter.Plant(terrain, area, 1f);
        Undergrowth.SowVerges(terrain, line, road);
        BuildVillage(terrain);

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Far) = (62f, 2500f));
        camera.AddComponent<RoadFlight>(f => f.Line = line);
    }

    static void BuildVillage(Terrain terrain)
    {
        var village = new SceneObject("Village").Transform;
        void Place(SceneryModel building, float x, float z, float heading) => building.Place(village, new(x, terrain.HeightAt(x, z) + 0.3f, z), heading);
        for (var i = 0; i < 4; i++) Place(Buildings.Houses[i], -34f - i % 2 * 5f, -200f + i * 34f, -90f);
        for (var i = 0; i < 2; i++) Place(Buildings.Shops[i], 36f, -190f + i * 20f, 90f);
        for (var i = 0; i < 2; i++) Place(Buildings.Warehouses[i], 48f, -130f + i * 42f, 90f);
        for (var i = 0; i < 4; i++) Place(Buildings.Towers[i], -95f - i * 27f, 60f + i % 2 * 40f, 0f);
    }
}
