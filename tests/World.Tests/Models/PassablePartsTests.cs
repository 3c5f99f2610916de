using System.Numerics;

namespace WorldTests;

public class PassablePartsTests
{
    [Fact]
    public void A_camera_can_get_into_leaves_flags_and_awnings_but_not_into_walls()
    {
        using var game = new TestGame();
        foreach (
            var (model, part, at, isPassable) in ((SceneryModel, string, Vector3, bool)[])
                [
                    (Buildings.CityShops[0], "awning", new(0f, 2.65f, -5.8f), true),
                    (Buildings.CityShops[0], "window", new(1.7f, 0.35f, -4.6f), false),
                    (Buildings.CityShops[0], "back wall", new(6f, 0f, 4.5f), false),
                    (SidewalkProps.Laurels, "leaves", new(1.35f, 1.6f, 0f), true),
                    (StreetFurniture.Planter, "flowers", new(0f, 1f, 0f), true),
                    (StreetFurniture.Planter, "pot", new(0.85f, 0f, 0.35f), false),
                    (Trees.Broadleaves[0], "leaves", new(0f, 7f, 0f), true),
                    (GardenWalls.Piece(5f, 0, hasGate: false), "bricks", new(2.5f, 2.3f, 0.16f), false),
                    (HistoricBuildings.Church, "buttress", new(7.3f, 0f, 4.5f), false),
                    (HistoricBuildings.Fountain, "rim", new(5f, 0.7f, 0f), false),
                    (Harbor.Stacks[1], "shifted container", new(6.4f, 0f, 2.6f), false),
                    (YardProps.Goods[0], "top pipe", new(3.2f, 2.8f, 0f), false),
                    (YardProps.Wall, "pillar", new(0.3f, 2.8f, 0.3f), false),
                    (YardCrane.Model, "leg", new(16f, 0.6f, 4.7f), false),
                ]
        )
        {
            model.Place(null, Vector3.Zero);
            Assert.True(IsPassable(model.Mesh, at) == isPassable, $"{model.Name}: {part}");
        }

        var station = new SceneObject("Station");
        PoliceStation.BuildInside(station.Transform);
        var rooms = station.GetComponentsInChildren<MeshRenderer>()[0].Mesh!;
        Assert.True(IsPassable(rooms, new(-1.5f, 1.7f, -3.5f)), "The flag");
        Assert.False(IsPassable(rooms, new(-1.75f, 0f, -5f)), "The floor in front of it");
    }

    /// <summary>Whether the vertex closest to this point is passable.</summary>
    static bool IsPassable(Mesh mesh, Vector3 at) =>
        mesh.IsPassable(Enumerable.Range(0, mesh.Vertices.Length).MinBy(i => Vector3.DistanceSquared(mesh.Vertices[i], at)));
}
