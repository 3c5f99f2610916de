using System.Globalization;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Measures the waiting times and the smoothness of every race and parking stage, from its choice to its result, with an AI driver at the
/// wheel. Each is measured twice.
/// </summary>
/// <remarks>
/// Runs in real time, because a game that runs in fixed steps does the work of other threads inside the frame. The argument lists races and
/// parking stages by name and, for a quick look, the maximum seconds for each.
/// </remarks>
static class RacesBenchmark
{
    const double MaxSeconds = 600.0;
    const int Rounds = 2;

    public static readonly Benchmark Definition = new(
        "races",
        "waiting times and smoothness of every race and parking stage; option: their names, and maximum seconds for each",
        game => Run(game, [])
    )
    {
        NeedsWindow = true,
        IsRealTime = true,
        RunOn = static (game, what) => Run(game, what.Split(',')),
    };

    static JsonObject Run(Game game, string[] what)
    {
        UnknownNameException.Check(
            what.Where(static word => !double.TryParse(word, CultureInfo.InvariantCulture, out _)),
            [.. AllRaces.List.Select(race => race.Id), .. AllParking.List.Select(level => level.Id)]
        );
        var maxSeconds = MaxSeconds;
        foreach (var word in what)
            if (double.TryParse(word, CultureInfo.InvariantCulture, out var seconds))
                maxSeconds = seconds;
        int[] races = Chosen(AllRaces.List.Select(race => race.Id));
        int[] levels = Chosen(AllParking.List.Select(level => level.Id));
        var results = new JsonObject();
        for (var round = 1; round <= Rounds; round++)
        {
            var measured = new JsonObject();
            if (races.Length > 0)
                Race(game, races, maxSeconds, measured);
            if (levels.Length > 0)
                Park(game, levels, maxSeconds, measured);
            measured["objects"] = SceneObject.FindAll<Component>(includeInactive: true).Count();
            measured["memoryMB"] = GC.GetTotalMemory(forceFullCollection: true) >> 20;
            results["round " + round] = measured;
        }
        return results;

        int[] Chosen(IEnumerable<string> ids)
        {
            var all = ids.ToArray();
            var isAnyNamed = what.Any(word => !double.TryParse(word, CultureInfo.InvariantCulture, out _));
            return [.. Enumerable.Range(0, all.Length).Where(i => !isAnyNamed || what.Contains(all[i]))];
        }
    }

    static void Race(Game game, int[] rows, double maxSeconds, JsonObject results)
    {
        game.Scenes.Load(RaceScene.Watched.Name);
        var races = RaceModeManager.Instance!;
        races.raceIndex = rows[0];
        foreach (var row in rows)
        {
            if (row != rows[0])
            {
                Events.Common.NextRace.Call(row);
                races.StartRoutine(races.Hide());
                races.raceIndex = row;
                Events.UILobby.CareerStoryRacingEnter.Call(row);
            }
            results[AllRaces.List[row].Id] = SmoothPlay.Measure(game, maxSeconds, "finished", () =>
                races.racePrefab.Alive()?.IsUncovered == true
            );
        }
    }

    static void Park(Game game, int[] rows, double maxSeconds, JsonObject results)
    {
        game.Scenes.Load(ParkingScene.Watched.Name);
        var levels = ParkModeManager.Instance!;
        levels.parkIndex = rows[0];
        foreach (var row in rows)
        {
            if (row != rows[0])
            {
                Events.Common.NextPark.Call();
                levels.StartRoutine(levels.Hide());
                levels.parkIndex = row;
                Events.UILobby.CareerStoryParkingEnter.Call();
            }
            var covered = RacePrefab.CoveredPictures; // In the game, a cover hides the first frames.
            results[AllParking.List[row].Id] = SmoothPlay.Measure(game, maxSeconds, "result", () => levels.started && covered-- <= 0);
        }
    }
}
