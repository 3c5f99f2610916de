using System.Text.Json.Nodes;
using Rigwork.AI;

namespace ZarnTrials;

/// <summary>Drives each car alone, each lap a little faster, until it leaves the road: what the table of limits holds.</summary>
static class LimitsBenchmark
{
    const float Step = 0.02f, Highest = 1.2f;
    /// <summary>Kept from the fastest clean lap: others are in the way, and no lap is like the last.</summary>
    const float Reserve = 0.08f;
    const float LongestLap = 150f;

    public static readonly Benchmark Definition = new("limits", "how fast each car holds every road", Run);

    static JsonObject Run(Game game)
    {
        var limits = CarDesigns.All.ToDictionary(d => d.Id, _ => Highest);
        foreach (var road in RaceRoad.All)
            foreach (var design in CarDesigns.All) limits[design.Id] = MathF.Min(limits[design.Id], Measure(game, road, design));
        return new(limits.Select(l => KeyValuePair.Create(l.Key, (JsonNode?)MathF.Round(l.Value, 2))));
    }

    static float Measure(Game game, RaceRoad road, CarDesign design)
    {
        VehicleAIPathFollower driver = null!;
        var car = RivalsTrial.Load(game, road, [design], d => (driver = d).targetSpeedMultiplier = 1.25f)[0];
        driver.limit = 1f;
        for (var laps = 2; driver.limit < Highest + Reserve; laps++)
        {
            var off = car.Off;
            RivalsTrial.Race(game, [car], laps, 2f * LongestLap); // the first time there are two
            if (car.Off > off || car.Laps.Count < laps) break;
            driver.limit += Step;
        }
        return Math.Clamp(driver.limit - Step - Reserve, 0.9f, Highest);
    }
}
