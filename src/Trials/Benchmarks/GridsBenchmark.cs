using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// How hard the career's races are: somebody at a keyboard drives them all, in a car of their class. A careful driver should
/// win easy ones, a middling one medium ones, only a bold one hard ones, each by less than five seconds or so.
/// </summary>
static class GridsBenchmark
{
    public static readonly Benchmark Definition = new("grids", "who wins each race, and by how much; or those numbered, 0,3", game =>
        Run(game, Enumerable.Range(0, AllRaces.List.Count))
    )
    {
        RunOn = (game, races) => Run(game, races.Split(',').Select(int.Parse)),
    };

    static JsonObject Run(Game game, IEnumerable<int> races)
    {
        var figures = new JsonObject();
        foreach (var race in races)
            figures[AllRaces.List[race].Id] = new JsonArray([.. CareerDrive.Run(game, race).OrderBy(one => one.Seconds).Select(Line)]);
        return figures;
    }

    /// <summary>"~" for who was still driving when the player arrived; behind the race's seconds those of nitro.</summary>
    static JsonNode Line(CareerDrive.Entry one) =>
        FormattableString.Invariant($"{one.Name} {(one.HasArrived ? "" : "~")}{one.Seconds:0.0} +{one.Nitro:0}");
}
