using System.Diagnostics;

namespace ZarnTrials;

static class GamePlaying
{
    const float MaxWaitSeconds = 60f;

    /// <summary>Runs the game in fixed steps until the named value is 1.</summary>
    public static void PlayUntil(this Game game, string figure)
    {
        for (
            var left = MaxWaitSeconds;
            !(game.NamedValues.TryRead(figure, out var value) && value == 1.0);
            left -= ScriptPlayer.FrameSeconds
        )
        {
            if (left <= 0f)
                throw new ScriptFailure($"{figure} wasn't reached in time.");
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        }
    }

    /// <summary>
    /// Runs the game in fixed steps until the condition holds, but no faster than real time, so that a server can keep up. Returns false
    /// after the time limit.
    /// </summary>
    public static bool PlayInRealTime(this Game game, Func<bool> isDone, double maxSeconds)
    {
        var watch = Stopwatch.StartNew();
        for (var frame = 1; !isDone(); frame++)
        {
            if (watch.Elapsed.TotalSeconds > maxSeconds)
                return false;
            game.Frame(ScriptPlayer.FrameSeconds);
            SpinWait.SpinUntil(() => watch.Elapsed.TotalSeconds >= frame * ScriptPlayer.FrameSeconds);
        }
        return true;
    }
}
