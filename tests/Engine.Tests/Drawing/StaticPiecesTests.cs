namespace EngineTests;

public class StaticPiecesTests
{
    [Fact]
    public void Neighbors_of_one_material_are_merged_and_follow_changes()
    {
        using var world = new PictureWorld();
        var (stone, wood) = (new Material("stone"), new Material("wood"));
        var boxes = Enumerable.Range(0, 20).Select(i => world.Box(new(i - 10, 0, 20), stone, isStatic: true)).ToArray();

        // The boxes lie in two regions, and each frame checks only one of them for changes.
        string Seen()
        {
            world.Render();
            return Draws(world);
        }

        Assert.Equal("stone:10 stone:10", Seen());
        boxes[15].SharedMaterial = wood;
        Assert.Equal("stone:10 stone:9 wood:1", Seen());
        boxes[15].SceneObject.SetActive(false);
        EngineObject.DestroyNow(boxes[16].SceneObject);
        boxes[17].Mesh = null;
        Assert.Equal("stone:10 stone:7", Seen());
        foreach (var box in boxes)
            EngineObject.DestroyNow(box.SceneObject);
        Assert.Equal("", Seen());
    }

    [Fact]
    public void In_real_time_new_objects_are_drawn_at_once_and_merged_in_the_background()
    {
        using var world = new PictureWorld(isStepped: false);
        var stone = new Material("stone");
        var boxes = Enumerable.Range(0, 4).Select(i => world.Box(new(i + 1, 0, 20), stone, isStatic: true)).ToList();
        Assert.Equal("stone:1 stone:1 stone:1 stone:1", Draws(world));
        WaitFor("stone:4");

        boxes.Add(world.Box(new(6, 0, 20), stone, isStatic: true));
        Assert.Equal("stone:1 stone:4", Draws(world));
        EngineObject.DestroyNow(boxes[0].SceneObject);
        Assert.Equal("stone:1 stone:1 stone:1 stone:1", Draws(world));
        WaitFor("stone:4");

        void WaitFor(string draws) =>
            Assert.True(
                SpinWait.SpinUntil(
                    () =>
                    {
                        world.Frames(1);
                        return Draws(world) == draws;
                    },
                    10_000
                ),
                Draws(world)
            );
    }

    [Fact]
    public void Distant_regions_are_drawn_as_one_simple_mesh()
    {
        using var world = new PictureWorld();
        var (stone, leaves) = (new Material("stone"), new Material("leaves"));
        foreach (var x in (float[])[10, 20, 70])
            world.Box(new(x, 0, 140), stone, isStatic: true);
        world.Box(new(15, 0, 140), leaves, isStatic: true).Transform.LocalScale = new(0.3f);
        foreach (var (from, to) in ((float, float)[])[(0, 60), (60, float.PositiveInfinity)])
        {
            var tree = world.Box(new(20, 0, 140), new($"tree from {from}"), isStatic: true);
            tree.DetailOf = tree.Transform;
            tree.MinDistance = from;
            tree.MaxDistance = to;
        }

        Assert.Equal("leaves:1 stone:1 stone:2 tree from 60:1", Draws(world, fromZ: 45));
        Assert.Equal("stone:3 tree from 60:1", Draws(world, fromZ: -80));
    }

    static string Draws(PictureWorld world, float fromZ = 0f)
    {
        world.Camera.Transform.Position = new(0, 0, fromZ);
        return string.Join(
            ' ',
            world.Render().Solid.ToArray().Select(d => $"{d.Material.Name}:{d.TriangleCount}").Order(StringComparer.Ordinal)
        );
    }
}
