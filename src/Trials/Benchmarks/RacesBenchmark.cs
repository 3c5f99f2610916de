using System.Diagnostics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// What a player waits for and whether it runs smoothly: every race and parking level from its choice to its result, the
/// computer at the wheel. In real time, because a stepped game does the work of other threads inside the frame.
/// </summary>
static class RacesBenchmark
{
    const double LongestSeconds = 600.0;

    public static readonly Benchmark Definition = new("races", "every race and parking level, from choice to result", game => Run(game, LongestSeconds))
    {
        NeedsWindow = true,
        IsRealTime = true,
        RunOn = static (game, seconds) =>
            Run(game, double.Parse(seconds, System.Globalization.CultureInfo.InvariantCulture)),
    };

    /// <param name="most">Of each, for a quick look.</param>
    static JsonObject Run(Game game, double most)
    {
        var results = new JsonObject();
        game.Scenes.Load(RaceScene.Watched.Name);
        var races = RaceModeManager.Instance!;
        for (var race = 0; race < races.raceButtonArray.Length; race++)
        {
            if (race > 0) Events.Common.NextRace.Call(race);
            var place = races.raceLoadedGO;
            if (race > 0 && place) races.StartRoutine(races.Hide());
            races.raceIndex = race;
            if (race > 0) Events.UILobby.CareerStoryRacingEnter.Call(race);
            results[AllRaces.List[race].Id] = Measure(game, most, "finished");
        }
        game.Scenes.Load(ParkingScene.Watched.Name);
        var levels = ParkModeManager.Instance!;
        for (var level = 0; level < levels.parkClass.Length; level++)
        {
            if (level > 0)
            {
                Events.Common.NextPark.Call();
                levels.StartRoutine(levels.Hide());
                levels.parkIndex = level;
                Events.UILobby.CareerStoryParkingEnter.Call();
            }
            results[AllParking.List[level].Id] = Measure(game, most, "result");
        }
        return results;
    }

    /// <param name="end">The figure that is no longer 0 when it is over.</param>
    static JsonObject Measure(Game game, double most, string end)
    {
        var (begin, last) = (Stopwatch.GetTimestamp(), Stopwatch.GetTimestamp());
        var (frames, longest, placeStands) = (0, 0.0, 0.0);
        var isOver = false;
        while (!isOver && Stopwatch.GetElapsedTime(begin).TotalSeconds < most)
        {
            var now = Stopwatch.GetTimestamp();
            var seconds = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            game.FrameAndPicture((float)seconds);
            frames++;
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(now).TotalMilliseconds);
            if (placeStands == 0.0 && PlaceKeeper.Instance!.IsComplete) placeStands = Stopwatch.GetElapsedTime(begin).TotalSeconds;
            isOver = frames > 10 && game.Figures.TryRead(end, out var figure) && figure != 0;
        }
        var total = Stopwatch.GetElapsedTime(begin).TotalSeconds;
        return new()
        {
            ["placeStandsAfterSeconds"] = Math.Round(placeStands, 2),
            ["longestFrameMs"] = Math.Round(longest, 1),
            ["framesPerSecond"] = Math.Round(frames / total, 1),
            ["memoryMB"] = GC.GetTotalMemory(forceFullCollection: false) >> 20,
            ["seconds"] = Math.Round(total, 1),
            ["isOver"] = isOver,
        };
    }
}
