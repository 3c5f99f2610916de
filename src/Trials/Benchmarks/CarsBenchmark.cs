using System.Text.Json.Nodes;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Measures how many cars a processor core can simulate, with ten different cars lapping the proving ground, neither drawn nor heard.
/// </summary>
static class CarsBenchmark
{
    const int Cars = 10;

    /// <summary>Long enough for the JIT compiler to finish optimizing.</summary>
    const float WarmUpSeconds = 900f;

    const float MeasuredSeconds = 600f;
    const int SpeedSamples = 100;

    /// <summary>Speed limit of a second measurement, in km/h. Its result doesn't depend on how fast the AI drivers have become.</summary>
    const float PlainSpeed = 90f;

    const float SettlingSeconds = 20f;
    const string Effects = "effects";

    public static readonly Benchmark Definition = new(
        "cars",
        $"ten complete cars driving, neither drawn nor heard; option: {Effects} for the cost of their sounds, effects, and lights",
        Run
    )
    {
        RunOn = static (game, what) =>
        {
            UnknownNameException.Check([what], [Effects]);
            return CarEffectsCost.Measure(game);
        },
    };

    static JsonObject Run(Game game)
    {
        List<Vehicle> cars = [];
        game.Scenes.Register(new SceneDefinition("cars-benchmark", () =>
            {
                ProvingGround.Build();
                var paths = DriverPaths.Build(ProvingGround.Line);
                for (var i = 0; i < Cars; i++)
                {
                    var at = ProvingGround.Line[i * ProvingGround.Line.Samples.Length / Cars];
                    cars.Add(MeasuredCars.Place(CarDesigns.All[i % CarDesigns.All.Count], at, paths.Racing));
                }
            }));
        MeasuredCars.ShowEffects(false);
        game.Scenes.Load("cars-benchmark");
        MeasuredCars.RemoveAudioListener();
        // Without collisions, no car drops out of the measurement.
        Physics.SetLayersCollide(Layers.Vehicles, Layers.Vehicles, false);

        game.Play(WarmUpSeconds);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var (speed, rate) = Measure(game, cars);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        foreach (var car in cars)
            car.GetComponent<VehicleAIPathFollower>()!.maxVelocity = PlainSpeed / 3.6f;
        game.Play(SettlingSeconds);
        var (_, plainRate) = Measure(game, cars);
        return new()
        {
            ["cars"] = Cars,
            ["averageKmh"] = speed,
            ["carSecondsPerCpuSecond"] = rate,
            ["carSecondsPerCpuSecondAt90Kmh"] = plainRate,
            ["bytesPerStep"] = allocated / (long)(MeasuredSeconds / Time.PhysicsStep),
        };
    }

    static (double AverageKmh, double Rate) Measure(Game game, List<Vehicle> cars)
    {
        var before = Environment.CpuUsage.TotalTime;
        var speeds = 0.0;
        for (var i = 0; i < SpeedSamples; i++)
        {
            game.Play(MeasuredSeconds / SpeedSamples);
            foreach (var car in cars)
                speeds += car.Stats.currentSpeed;
        }
        var seconds = (Environment.CpuUsage.TotalTime - before).TotalSeconds;
        return (Math.Round(speeds / (SpeedSamples * Cars)), Math.Round(Cars * MeasuredSeconds / seconds));
    }
}
