using System.Text.Json.Nodes;
using Rigwork.AI;

namespace ZarnTrials;

/// <summary>
/// Lets an AI driver do ten laps of the proving ground alone in each car: the driver should stay on the road, be consistent, and beat a
/// careful player.
/// </summary>
static class AloneBenchmark
{
    const int Laps = 10;
    const float MaxLapSeconds = 150f;

    public static readonly Benchmark Definition = new(
        "alone",
        "an AI driver alone on the road in each car; option: cars, such as car2,car30",
        game => Run(game, CarDesigns.All)
    )
    {
        RunOn = (game, cars) => Run(game, MeasuredCars.Find(cars)),
    };

    static JsonObject Run(Game game, IEnumerable<CarDesign> designs)
    {
        var figures = new JsonObject();
        foreach (var design in designs)
        {
            var car = RivalsTrial.Load(game, RaceRoad.All.First(), [design], d =>
                d.targetSpeedMultiplier = VehicleAIPathFollower.MaxBoldness
            )[0];
            RivalsTrial.Race(game, [car], Laps, Laps * MaxLapSeconds);
            figures[design.Id] = new JsonObject
            {
                ["laps"] = car.Laps.Count,
                ["best"] = Math.Round(car.FullLaps.Min(), 2),
                ["spreadPercent"] = Math.Round(100.0 * (car.FullLaps.Max() / car.FullLaps.Min() - 1.0), 2),
                ["secondsOff"] = Math.Round(car.Off, 2),
                ["carefulPlayer"] = LapsBenchmark.BestLap(game, design, Courage.Careful),
            };
        }
        return figures;
    }
}
