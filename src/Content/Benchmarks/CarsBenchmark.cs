using System.Text.Json.Nodes;
using Rigwork.AI;
using Rigwork.Core;
using ZarnEngine;

namespace ZarnContent;

/// <summary>How many cars a processor core can drive at once: ten of all kinds, lapping circles at speed.</summary>
static class CarsBenchmark
{
    const int Cars = 10;
    /// <summary>Long enough for the compiler to have made its best code.</summary>
    const float WarmUpSeconds = 900f;
    const float MeasuredSeconds = 600f;
    /// <summary>Metres between the circles.</summary>
    const float Spacing = 500f;

    public static readonly Benchmark Definition = new("cars", "ten full cars driving", Run);

    static JsonObject Run(Game game)
    {
        List<Vehicle> cars = [];
        game.Scenes.Register(new SceneDefinition("cars-benchmark", () =>
        {
            new SceneObject("Ground").AddComponent<BoxCollider>(c => (c.Size, c.Centre) = (new(20000f, 2f, 20000f), new(0f, -1f, 0f)));
            for (var i = 0; i < Cars; i++)
            {
                var car = CarFactory.Build(CarDesigns.All[i % CarDesigns.All.Count], new(i % 5 * Spacing, 0f, i / 5 * Spacing));
                car.SceneObject.AddComponent<CircleDriver>();
                car.activeAIBehaviourIndex = 0;
                cars.Add(car);
            }
        }));
        game.Scenes.Load("cars-benchmark");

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

    /// <summary>Holds the wheel to one side, and the speed.</summary>
    sealed class CircleDriver : VehicleAIBehaviour
    {
        const float Speed = 110f;

        public override void OnStart() => Base!.RequestGearShiftToForward();

        public override void OnUpdate(ref Vehicle.InputsAccess inputs) =>
            (inputs.SteeringWheel, inputs.FuelPedal) = (0.15f, Base!.Stats.currentSpeed < Speed ? 1f : 0.2f);
    }
}
