using System.Diagnostics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>Measures how long it takes to generate the meshes of a car: the first one after the program's start, and the average.</summary>
static class ModelsBenchmark
{
    const int Rounds = 5;

    public static readonly Benchmark Definition = new("models", "building the cars' meshes", Run);

    static JsonObject Run(Game game)
    {
        var datas = CarModels.OwnedIds.Select(CarModels.Data).ToArray();
        var clock = Stopwatch.StartNew();
        CarPieces.Build(datas[0]);
        var first = clock.Elapsed.TotalMilliseconds;
        var slowest = 0.0;
        var total = Stopwatch.StartNew();
        for (var round = 0; round < Rounds; round++)
            foreach (var data in datas)
            {
                clock.Restart();
                CarPieces.Build(data);
                if (round == Rounds - 1)
                    slowest = Math.Max(slowest, clock.Elapsed.TotalMilliseconds);
            }
        return new()
        {
            ["cars"] = datas.Length,
            ["firstMs"] = Math.Round(first, 1),
            ["averageMs"] = Math.Round(total.Elapsed.TotalMilliseconds / Rounds / datas.Length, 1),
            ["slowestMs"] = Math.Round(slowest, 1),
        };
    }
}
