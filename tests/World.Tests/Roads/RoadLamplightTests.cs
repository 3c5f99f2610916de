using System.Numerics;
using ZarnWorld;

namespace WorldTests;

public class RoadLamplightTests
{
    /// <summary>Each layer is drawn over the whole width of the road, so layers that overlap cost more than anything else at night.</summary>
    [Fact]
    public void Lamps_light_the_whole_road_without_overlapping()
    {
        using var game = new TestGame();
        var line = new RoadLine([new(0f, 0f), new(0f, 300f), new(0f, 600f)], isClosed: false);
        var road = new SceneObject("Road").Transform;
        RoadFurniture.Light(line, new Terrain(new(new(0f, 0f, 300f), new(600f, 0f, 900f)), 22f, [], line), road, 100f, 500f, spacing: 31f);

        var layers = 0f;
        foreach (var light in road.GetComponentsInChildren<MeshRenderer>().Where(static r => r.Mesh!.Name == "Road lamplight"))
        foreach (var corners in light.Mesh!.Submeshes.SelectMany(static s => s.Chunk(3)))
        {
            Vector3[] triangle = [.. corners.Select(corner => light.Mesh.Vertices[corner])];
            if (triangle.All(static corner => corner.Z is > 150f and < 450f))
                layers += Vector3.Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]).Length() / 2f;
        }
        layers /= 300f * line[50].Width;

        Assert.InRange(layers, 0.95f, 1.8f);
    }
}
