using System.Diagnostics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Plays in real time until a drive is over, and records what a player would feel: waiting times, late frames and the frame rate. Time
/// during which other programs used the core isn't counted toward late frames.
/// </summary>
static class SmoothPlay
{
    /// <summary>Frame time, in milliseconds, above which a player notices the delay.</summary>
    const double LateMs = 50.0;

    /// <summary>Work in one frame, in milliseconds, above which the frame is recorded even if it isn't late.</summary>
    const double HardMs = 20.0;

    const int MaxReportedFrames = 10;

    /// <summary>
    /// Seconds between the first visible frame and the first one that counts for the frame rate. By then, the cars are moving.
    /// </summary>
    const double DrivingFromSeconds = 4.0;

    /// <param name="maxSeconds">Maximum duration, in seconds.</param>
    /// <param name="end">Name of the value that becomes nonzero when the drive is over.</param>
    /// <param name="isSeen">Returns true once the loading cover is gone. Only later frames can be late.</param>
    public static JsonObject Measure(Game game, double maxSeconds, string end, Func<bool> isSeen)
    {
        var (begin, last) = (Stopwatch.GetTimestamp(), Stopwatch.GetTimestamp());
        var frames = 0;
        var drivingFrames = 0;
        var longest = 0.0;
        var longestHidden = 0.0;
        var placeStands = 0.0;
        var seenFrom = 0.0;
        var drivingFrom = 0.0;
        using var work = new FrameWork();
        work.Update();
        List<HardFrame> hard = [];
        var late = 0;
        var isOver = false;
        while (!isOver && Seconds(begin) < maxSeconds)
        {
            var now = Stopwatch.GetTimestamp();
            game.Frame((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            var played = 1000.0 * Seconds(now);
            game.Window?.Draw();
            game.EndFrame();
            work.Update();
            var whole = 1000.0 * Seconds(now) - work.WaitedMs;

            frames++;
            if (seenFrom == 0.0 && isSeen())
                seenFrom = Seconds(begin);
            else if (seenFrom == 0.0)
                longestHidden = Math.Max(longestHidden, whole);
            else
                longest = Math.Max(longest, whole);
            if (seenFrom > 0.0 && whole > LateMs)
                late++;
            if (work.RanMs + work.CollectedMs > HardMs || whole > LateMs)
                hard.Add(new(Seconds(begin), seenFrom == 0.0, whole, played, work.RanMs, work.CollectedMs, work.CompiledMs));
            if (placeStands == 0.0 && PlaceKeeper.Instance!.IsComplete)
                placeStands = Seconds(begin);
            if (seenFrom > 0.0 && Seconds(begin) > seenFrom + DrivingFromSeconds)
            {
                if (drivingFrames++ == 0)
                    drivingFrom = Seconds(begin);
            }
            isOver = frames > 10 && game.NamedValues.TryRead(end, out var figure) && figure != 0;
        }
        var total = Seconds(begin);
        return new()
        {
            ["placeStandsAfterSeconds"] = Math.Round(placeStands, 2),
            ["seenAfterSeconds"] = Math.Round(seenFrom, 2),
            ["longestHiddenFrameMs"] = Math.Round(longestHidden, 1),
            ["longestFrameMs"] = Math.Round(longest, 1),
            ["lateFrames"] = late,
            // Sorted by the game's own work: on a busy machine, frame times mostly show what other programs do.
            ["hardest"] = new JsonArray([
                .. hard.OrderByDescending(static f => f.Ran + f.Collected).Take(MaxReportedFrames).Select(static f => (JsonNode)f.Tell()),
            ]),
            ["framesPerSecond"] = Math.Round(drivingFrames > 1 ? (drivingFrames - 1) / (total - drivingFrom) : frames / total, 1),
            ["pictureShare"] = Math.Round(game.Drawing.WorldShare, 2),
            ["triangles"] = game.Drawing.World.TriangleCount,
            ["shadowTriangles"] = game.Drawing.World.Shadow.View.TriangleCount + game.Drawing.World.Shadow.NearView.TriangleCount,
            ["draws"] = game.Drawing.World.ViewOf(0).Solid.Length,
            ["heaviest"] = PictureSpeed.Heaviest(game.Drawing.World.ViewOf(0)),
            ["seconds"] = Math.Round(total, 1),
            ["isOver"] = isOver,
        };
    }

    static double Seconds(long since) => Stopwatch.GetElapsedTime(since).TotalSeconds;
}
