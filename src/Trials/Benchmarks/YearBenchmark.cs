using System.Globalization;
using System.Text.Json.Nodes;
using Nimbo;

namespace ZarnTrials;

/// <summary>
/// Lets a hundred players spend a year of evenings on one account service that is never restarted, to see whether its calls get slower, and
/// whether it refuses any that a game would send.
/// </summary>
static class YearBenchmark
{
    const int Players = 100;
    const int Days = 365;
    const int ClanSize = 10;

    /// <summary>Hour at which the players come online, in UTC.</summary>
    const int Evening = 19;

    public static readonly Benchmark Definition = new(
        "year",
        "time per call during a year of evenings with 100 players on one account service; option: days",
        static game => Run(game, Days)
    )
    {
        RunOn = static (game, days) => Run(game, int.Parse(days, CultureInfo.InvariantCulture)),
    };

    static JsonObject Run(Game game, int days)
    {
        var players = Enumerable.Range(1, Players).Select(static number => new YearPlayer(PlayFabSettings.Transport!, number)).ToList();
        var figures = new JsonObject { ["days"] = days, ["players"] = Players };
        game.Clock.Shift += game.Clock.UtcNow.Date.AddDays(1).AddHours(Evening) - game.Clock.UtcNow;
        FoundClans(players);
        game.Clock.Shift += TimeSpan.FromHours(1);
        var (average, slowest) = (new JsonArray(), new JsonArray());
        for (var day = 0; day < days && !game.IsQuitRequested; day++)
        {
            foreach (var player in players)
            {
                player.Calls.Clear();
                player.PlayEvening(day);
                game.Clock.Shift += TimeSpan.FromMinutes(2);
            }
            game.Clock.Shift += TimeSpan.FromDays(1) - TimeSpan.FromMinutes(2 * Players);
            if (day % 30 != 0 && day != days - 1)
                continue;
            var calls = players.SelectMany(static player => player.Calls).ToList();
            average.Add(Math.Round(calls.Average(static call => call.Milliseconds), 2));
            var (function, milliseconds) = calls
                .GroupBy(static call => call.Function)
                .Select(static calls => (calls.Key, calls.Average(static call => call.Milliseconds)))
                .MaxBy(static one => one.Item2);
            slowest.Add(FormattableString.Invariant($"{function}: {milliseconds:0.0}"));
        }
        figures["msPerCallByMonth"] = average;
        figures["slowestFunctionByMonth"] = slowest;
        string[] refusals = [.. players.SelectMany(static player => player.Refusals).Distinct().Take(10)];
        figures["refusals"] = new JsonArray([.. refusals.Select(static one => (JsonNode)one)]);
        if (refusals.Length > 0)
            Log.Error("Honest players were refused.");
        figures["databaseMB"] = Math.Round(new FileInfo(game.Storage.PathOf("backend.db")).Length / 1e6, 1);
        return figures;
    }

    /// <summary>Puts the players into clans of ten, so that they get a letter for each task that their clan completes.</summary>
    static void FoundClans(List<YearPlayer> players)
    {
        foreach (var members in players.Chunk(ClanSize))
        {
            members[0].SignIn();
            var founded = members[0]
                .Ask(
                    "CreateClan",
                    new FunctionCreateClanRequest { EntityID = members[0].Entity, DisplayName = $"Club {members[0].Id[..6]}" }
                );
            foreach (var member in members[1..])
            {
                member.SignIn();
                member.Ask("JoinToClan", new FunctionClanRequest { ClanID = (string)founded!["ClanID"]! });
            }
        }
    }
}
