using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Measures how hard the career's races are, by driving each of them with a keyboard. A careful driver should win the easy ones, an average
/// driver the medium ones, and only a bold one the hard ones, each by less than about five seconds.
/// </summary>
static class GridsBenchmark
{
    const string Fit = "fit";

    public static readonly Benchmark Definition = new(
        "grids",
        $"who wins each race, and by how much; option: {Fit} for the rivals' best speed and courage, numbers of races, or both: {Fit},0,3",
        game => Run(game, [])
    )
    {
        RunOn = (game, what) => Run(game, what.Split(',')),
    };

    /// <param name="words">Numbers of races, or none for all. A leading <see cref="Fit"/> fits their rivals instead.</param>
    static JsonObject Run(Game game, string[] words)
    {
        var fits = words is [Fit, ..];
        int[] races = [.. words.Skip(fits ? 1 : 0).Select(int.Parse)];
        if (races.Length == 0)
            races = [.. Enumerable.Range(0, AllRaces.List.Count)];
        var figures = new JsonObject();
        foreach (var race in races)
            figures[AllRaces.List[race].Id] = fits ? RivalPaces.Fit(game, race) : Results(game, race);
        return figures;
    }

    static JsonArray Results(Game game, int race) => [.. CareerDrive.Run(game, race).OrderBy(one => one.Seconds).Select(Line)];

    /// <summary>Describes one driver's race: the name, the time in seconds ("~" marks an estimate), and the seconds of nitro.</summary>
    static JsonNode Line(CareerDrive.Entry one) =>
        FormattableString.Invariant($"{one.Name} {(one.HasArrived ? "" : "~")}{one.Seconds:0.0} +{one.Nitro:0}");
}
