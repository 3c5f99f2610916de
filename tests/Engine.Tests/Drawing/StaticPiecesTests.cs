using ZarnEngine;

namespace EngineTests;

public class StaticPiecesTests
{
    [Fact]
    public void Neighbours_of_one_material_are_merged_and_follow_what_happens_to_them()
    {
        using var world = new PictureWorld();
        var (stone, wood) = (new Material("stone"), new Material("wood"));
        var boxes = Enumerable.Range(0, 20).Select(i => world.Box(new(i - 10, 0, 20), stone, isStatic: true)).ToArray();

        string Seen() => string.Join(' ', world.See().Solid.ToArray().Select(d => $"{d.Material.Name}:{d.TriangleCount}").Order(StringComparer.Ordinal));

        // The boxes lie in two blocks.
        Assert.Equal("stone:10 stone:10", Seen());
        boxes[15].SharedMaterial = wood;
        Assert.Equal("stone:10 stone:9 wood:1", Seen());
        boxes[15].SceneObject.SetActive(false);
        EngineObject.DestroyNow(boxes[16].SceneObject);
        boxes[17].Mesh = null;
        Assert.Equal("stone:10 stone:7", Seen());
        foreach (var box in boxes) EngineObject.DestroyNow(box.SceneObject);
        Assert.Equal("", Seen());
    }
}
