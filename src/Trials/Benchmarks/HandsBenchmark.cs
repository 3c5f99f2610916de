using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Tests how cars react to unusual input: burnouts, nitro against the brake, slightly pressed triggers, held speeds, slopes, worn tires,
/// and ten minutes of random keys.
/// </summary>
static class HandsBenchmark
{
    public static readonly Benchmark Definition = new("hands", "what cars do that their drivers don't mean; or those named, a,b", game =>
        Run(game, CarDesigns.All)
    )
    {
        RunOn = (game, cars) => Run(game, MeasuredCars.Find(cars)),
    };

    static JsonObject Run(Game game, IEnumerable<CarDesign> designs)
    {
        MeasuredCars.ShowEffects(false);
        var figures = new JsonObject();
        var test = new CarTest(game, CarDesigns.Default);
        foreach (var design in designs)
            figures[design.Id] = test.MeasureHands(design);
        return figures;
    }
}
