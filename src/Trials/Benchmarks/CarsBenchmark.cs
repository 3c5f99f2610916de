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
            for (var i = 0; i < Cars; i++)
            {
                var start = i * ProvingGround.Line.Samples.Length / Cars;
                var at = ProvingGround.Line[start];
                var car = CarFactory.Build(CarDesigns.All[i % CarDesigns.All.Count], at.Position + 0.3f * Vector3.UnitY,
                    Rotations.Look(at.Forward));
                car.SceneObject.AddComponent<LineDriver>(d => d.Place = start);
                car.activeAIBehaviourIndex = 0;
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

    /// <summary>Looks along the road and keeps its bends below what any tyre holds.</summary>
    sealed class LineDriver : VehicleAIBehaviour
    {
        const float SidewaysTrust = 4f, BrakingTrust = 4f; // m/s²
        const float Cruise = 45f; // m/s
        const int Sight = 130; // metres

        /// <summary>In the road's samples; goes on counting lap after lap.</summary>
        public int Place;

        public override void OnStart() => Base!.RequestGearShiftToForward();

        public override void OnUpdate(ref Vehicle.InputsAccess inputs)
        {
            var line = ProvingGround.Line;
            var (car, speed) = (Base!.Transform, Base.Stats.currentSpeed / 3.6f);
            while (Vector3.DistanceSquared(line[Place + 1].Position, car.Position) < Vector3.DistanceSquared(line[Place].Position,
                car.Position)) Place++;

            var spacing = line.Length / line.Samples.Length;
            var way = car.InverseTransformPoint(line[Place + (int)((5f + speed * 0.5f) / spacing)].Position);
            inputs.SteeringWheel = Math.Clamp(2.5f * MathF.Atan2(way.X, way.Z), -1f, 1f);
            var fastest = Cruise;
            for (var ahead = 0; ahead * spacing < Sight; ahead += 3)
                fastest = MathF.Min(fastest,
                    MathF.Sqrt(SidewaysTrust / MathF.Max(MathF.Abs(line[Place + ahead].Curvature), 0.001f) + 2f * BrakingTrust * ahead
                    * spacing));
            (inputs.FuelPedal, inputs.BrakePedal) = speed < fastest ? (1f, 0f) : speed > fastest + 2f ? (0f, 0.7f) : (0.2f, 0f);
        }
    }
}
