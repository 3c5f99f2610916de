using System.Diagnostics;
using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>Drives ten bare cars in circles on ground with 80,000 triangles.</summary>
static class WheelsBenchmark
{
    const int Cars = 10;
    const int CellsPerSide = 200;
    const float StepSeconds = 0.02f;
    const float WarmUpSeconds = 20f;
    const int MeasuredSteps = 10_000;

    public static readonly Benchmark Definition = new("wheels", "time and memory per step of ten bare cars on 80,000 triangles", Run);

    static JsonObject Run(Game game)
    {
        var mesh = HillyGround.Build(CellsPerSide, 4f, 0.3f);
        new SceneObject("Ground").AddComponent<MeshCollider>(c => c.Mesh = mesh);
        var cars = new BareCar[Cars];
        for (var i = 0; i < Cars; i++)
        {
            cars[i] = BareCar.Create($"Car {i}", new(i % 5 * 60f - 150f, 1f, i / 5 * 60f), Quaternion.Identity);
            cars[i].Drive(motor: 150f, brake: 0f, steer: 7f);
        }

        // Give the JIT compiler time to finish optimizing.
        var clock = Stopwatch.StartNew();
        while (clock.Elapsed.TotalSeconds < WarmUpSeconds)
            game.Frame(StepSeconds);

        var bytes = GC.GetAllocatedBytesForCurrentThread();
        // CPU time instead of wall-clock time, because other programs may use the core, too.
        var spent = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < MeasuredSteps; i++)
            game.Frame(StepSeconds);
        spent = Environment.CpuUsage.TotalTime - spent;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        return new()
        {
            ["microsecondsPerStep"] = Math.Round(spent.TotalMicroseconds / MeasuredSteps, 1),
            ["bytesPerStep"] = bytes / MeasuredSteps,
            ["triangles"] = mesh.TriangleCount,
            ["cars"] = Cars,
            ["carsUpright"] = cars.Count(c => c.Transform.Up.Y > 0.8f),
            ["averageSpeed"] = Math.Round(cars.Average(c => c.ForwardSpeed), 1),
        };
    }
}
