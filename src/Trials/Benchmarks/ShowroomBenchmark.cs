using System.Text.Json.Nodes;
using Nimbo;

namespace ZarnTrials;

/// <summary>Lists the cars by price, like a buyer comparing them: what the showroom claims, and how they really drive.</summary>
static class ShowroomBenchmark
{
    public static readonly Benchmark Definition = new(
        "showroom",
        "all cars by price: class, rating, speed, grip, lap time; option: cars, such as car2,car30",
        game => Run(game, "")
    )
    {
        RunOn = Run,
    };

    static JsonObject Run(Game game, string named)
    {
        var figures = new JsonObject();
        var test = new CarTest(game, CarDesigns.Default);
        var cars = ServiceContent
            .Make()
            .Catalog(FabItems.Catalog)
            .Where(item => item.Tags is ["cars", ..] && (named.Length == 0 || named.Split(',').Contains(item.ItemId)));
        foreach (var item in cars.OrderBy(item => item.VirtualCurrencyPrices!.GetValueOrDefault("CR", uint.MaxValue)))
        {
            var design = CarDesigns.Find(item.ItemId)!;
            var car = CustomData.Read<Nimbo.CarData>(item.CustomData)!;
            var measured = new JsonObject
            {
                ["price"] = string.Join(' ', item.VirtualCurrencyPrices!.Select(price => $"{price.Value} {price.Key}")),
                ["class"] = car.cls,
                ["rating"] = car.ppBase,
            };
            test.MeasureForBuyers(design, measured);
            measured["lapSeconds"] = LapsBenchmark.BestLap(game, design);
            figures[item.ItemId] = measured;
        }
        return figures;
    }
}
