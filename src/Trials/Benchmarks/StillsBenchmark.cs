using System.Diagnostics;
using System.Globalization;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Measures the CPU time that all cores together need to draw one frame of a race, by drawing the same frame repeatedly. This shows much
/// smaller differences than the frame rate, and other programs disturb it less. The argument is a race, optionally followed by a comma and
/// the second to stop at.
/// </summary>
static class StillsBenchmark
{
    const int PicturesAtOnce = 8;
    const int Rounds = 12;
    const string UsualRace = "Old town Easy";
    const float UsualSeconds = 12f;

    public static readonly Benchmark Definition = new(
        "stills",
        "processor time for one frame of a race; option: a race and a second, such as Old town Easy,12",
        game => Run(game, UsualRace, UsualSeconds)
    )
    {
        NeedsWindow = true,
        RunOn = static (game, what) =>
            what.Split(',') is [var race, var second]
                ? Run(game, race, float.Parse(second, CultureInfo.InvariantCulture))
                : Run(game, what, UsualSeconds),
    };

    static JsonObject Run(Game game, string race, float second)
    {
        var races = AllRaces.List.Select(one => one.Id).ToList();
        UnknownNameException.Check([race], races);
        game.Scenes.Load(RaceScene.Watched.Name);
        RaceModeManager.Instance!.raceIndex = races.IndexOf(race);
        while (RaceModeManager.Instance.racePrefab.Alive()?.IsUncovered != true)
        {
            game.Drawing.FrameLimit = 1; // No frame counts as late, so the resolution isn't reduced.
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        }
        for (var left = second; left > 0f; left -= ScriptPlayer.FrameSeconds)
        {
            game.Frame(ScriptPlayer.FrameSeconds);
            game.EndFrame();
        }

        var window = game.Window!;
        for (var i = 0; i < 2 * PicturesAtOnce; i++)
            window.Draw();
        using var process = Process.GetCurrentProcess();
        using var work = new FrameWork();
        List<double> all = [];
        List<double> own = [];
        for (var round = 0; round < Rounds; round++)
        {
            work.Update();
            process.Refresh();
            var before = process.TotalProcessorTime;
            for (var i = 0; i < PicturesAtOnce; i++)
                window.Draw();
            work.Update();
            process.Refresh();
            all.Add((process.TotalProcessorTime - before).TotalMilliseconds / PicturesAtOnce);
            own.Add(work.RanMs / PicturesAtOnce);
        }
        return new()
        {
            ["race"] = race,
            ["pictureShare"] = Math.Round(game.Drawing.WorldShare, 2),
            ["triangles"] = game.Drawing.World.TriangleCount,
            ["draws"] = game.Drawing.World.ViewOf(0).Solid.Length,
            // Other programs can only add to the time, so the minimum is the most accurate.
            ["processorMsLeast"] = Math.Round(all.Min(), 1),
            ["processorMsMedian"] = Math.Round(all.Order().ElementAt(Rounds / 2), 1),
            ["mainThreadMsLeast"] = Math.Round(own.Min(), 1),
        };
    }
}
