using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>Measures drawing a race as a driver sees it: ten cars on the road, with three of them near, and with all ten near.</summary>
static class RoadBenchmark
{
    public static readonly Benchmark Definition = new("road", "drawing a race with ten cars: three of them nearby, and all ten", Run)
    {
        NeedsWindow = true,
    };

    static JsonObject Run(Game game)
    {
        game.Scenes.Load(RoadScene.Definition.Name);
        var camera = Camera.Main!;
        camera.SceneObject.GetComponent<RoadFlight>()!.Enabled = false;
        // Seen from behind its last car, the whole 36 m grid is near. For the second measurement, all but three cars are moved away.
        var grid = SceneObject.Find("Grid")!.Transform;
        var last = grid.GetChild(0).Position;
        camera.Transform.Position = last + new Vector3(1.5f, 2.2f, -6f);
        camera.Transform.LookAt(last + new Vector3(1.5f, 1f, 6f));
        var allNear = PictureSpeed.Measure(game);
        for (var i = 3; i < grid.ChildCount; i++)
            grid.GetChild(i).Position += new Vector3(0f, 0f, CarModel.FarFrom + i * 6f);
        return new() { ["threeNear"] = PictureSpeed.Measure(game), ["allNear"] = allNear };
    }
}
