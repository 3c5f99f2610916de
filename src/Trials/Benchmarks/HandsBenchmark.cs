using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Tests how cars react to unusual input: burnouts, nitro against the brake, slightly pressed triggers, held speeds, slopes, worn tires,
/// and ten minutes of random keys.
/// </summary>
static class HandsBenchmark
{
    public static readonly Benchmark Definition = new(
        "hands",
        "how each car reacts to unusual input; option: cars, such as car2,car30",
        game => Run(game, CarDesigns.All)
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
