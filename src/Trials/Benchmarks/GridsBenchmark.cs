using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Measures how hard the career's races are, by driving each of them with a keyboard. A careful driver should win the easy ones, an average
/// driver the medium ones, and only a bold one the hard ones, each by less than about five seconds.
/// </summary>
static class GridsBenchmark
{
    public static readonly Benchmark Definition = new(
        "grids",
        "who wins each race, and by how much; option: numbers of races, such as 0,3",
        game => Run(game, Enumerable.Range(0, AllRaces.List.Count))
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

    /// <summary>Describes one driver's race: the name, the time in seconds ("~" marks an estimate), and the seconds of nitro.</summary>
    static JsonNode Line(CareerDrive.Entry one) =>
        FormattableString.Invariant($"{one.Name} {(one.HasArrived ? "" : "~")}{one.Seconds:0.0} +{one.Nitro:0}");
}
