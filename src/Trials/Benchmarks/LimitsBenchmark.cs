using System.Text.Json.Nodes;
using Rigwork.AI;

namespace ZarnTrials;

/// <summary>
/// Finds the values in the table of limits: drives each car alone on every road, each time a little slower, until it stays on the road.
/// </summary>
static class LimitsBenchmark
{
    const float Step = 0.03f;
    const float MaxLimit = 1.2f;
    const float MinLimit = 0.85f;

    /// <summary>
    /// Safety margin: a car must stay on the road even at a limit this much higher, because in a race others are in the way and laps vary.
    /// </summary>
    const float Reserve = 0.08f;

    const float MaxLapSeconds = 150f;

    public static readonly Benchmark Definition = new(
        "limits",
        "how fast each car can take every road; option: cars, such as car2,car30",
        game => Run(game, CarDesigns.All)
    )
    {
        RunOn = (game, cars) => Run(game, MeasuredCars.Find(cars)),
    };

    static JsonObject Run(Game game, IEnumerable<CarDesign> designs)
    {
        var limits = designs.ToDictionary(d => d, _ => MaxLimit);
        foreach (var road in RaceRoad.All)
        foreach (var design in limits.Keys)
            limits[design] = Measure(game, road, design, limits[design]);
        return new(limits.Select(l => KeyValuePair.Create(l.Key.Id, (JsonNode?)MathF.Round(l.Value, 2))));
    }

    /// <param name="limit">Lowest limit found on the previous roads. The search starts there, so it can only fall.</param>
    static float Measure(Game game, RaceRoad road, CarDesign design, float limit)
    {
        VehicleAIPathFollower driver = null!;
        var car = RivalsTrial.Load(game, road, [design], d => (driver = d).targetSpeedMultiplier = VehicleAIPathFollower.MaxBoldness)[0];
        for (var laps = 1; limit > MinLimit; limit -= Step)
        {
            driver.limit = limit + Reserve;
            // The first lap after the start or a mistake only brings the car up to speed.
            RivalsTrial.Race(game, [car], laps++, MaxLapSeconds);
            var off = car.Off;
            RivalsTrial.Race(game, [car], laps++, MaxLapSeconds);
            if (car.Off == off && car.Laps.Count >= laps - 1)
                break;
        }
        return MathF.Max(limit, MinLimit);
    }
}
