using System.Numerics;
using System.Text.Json.Nodes;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>How many cars a processor core can drive at once: ten of all kinds, lapping the proving ground.</summary>
static class CarsBenchmark
{
    const int Cars = 10;
    /// <summary>Long enough for the compiler to have made its best code.</summary>
    const float WarmUpSeconds = 900f;
    const float MeasuredSeconds = 600f;
    public static readonly Benchmark Definition = new("cars", "ten full cars driving", Run);

    static JsonObject Run(Game game)
    {
        List<Vehicle> cars = [];
        game.Scenes.Register(new SceneDefinition("cars-benchmark", () =>
        {
            ProvingGround.Build();
            var paths = DriverPaths.Build(ProvingGround.Line);
            for (var i = 0; i < Cars; i++)
            {
                var start = i * ProvingGround.Line.Samples.Length / Cars;
                var at = ProvingGround.Line[start];
                var car = CarFactory.Build(CarDesigns.All[i % CarDesigns.All.Count], at.Position + 0.3f * Vector3.UnitY,
                    Rotations.Look(at.Forward));
                var driver = car.GetComponent<VehicleAIPathFollower>()!;
                (driver.path, driver.startPoint) = (paths.Racing, VehicleAIPathFollower.StartPoint.ClosestPoint);
                driver.Enabled = true;
                car.ActiveAIBehaviourIndex = 0;
                cars.Add(car);
            }
        }));
        game.Scenes.Load("cars-benchmark");
        // A crash would leave less to measure.
        Physics.SetLayersCollide(VehicleContent.VehiclesLayer, VehicleContent.VehiclesLayer, false);

        Drive(game, WarmUpSeconds);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var before = Environment.CpuUsage.TotalTime;
        Drive(game, MeasuredSeconds);
        var seconds = (Environment.CpuUsage.TotalTime - before).TotalSeconds;
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        return new()
        {
            ["cars"] = Cars,
            ["averageKmh"] = Math.Round(cars.Average(c => c.Stats.currentSpeed)),
            ["carSecondsPerCpuSecond"] = Math.Round(Cars * MeasuredSeconds / seconds),
            ["bytesPerStep"] = allocated / (long)(MeasuredSeconds / Time.PhysicsStep),
        };
    }

    static void Drive(Game game, float seconds)
    {
        for (var left = seconds; left > 0f; left -= ScriptPlayer.FrameSeconds) game.FrameAndPicture(ScriptPlayer.FrameSeconds);
    }
}
