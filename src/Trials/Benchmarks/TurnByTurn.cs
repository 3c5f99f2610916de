using System.Diagnostics;

namespace ZarnTrials;

/// <summary>
/// Measures what something costs per frame by alternately switching it on and off, so that a busy machine slows both down equally.
/// </summary>
static class TurnByTurn
{
    const int Turns = 8;
    const int FramesOfTurn = 40;
    const int SettlingFrames = 4;

    /// <param name="beforeFrame">Called before each frame, for example to drive.</param>
    public static ((double Milliseconds, long Bytes) With, (double Milliseconds, long Bytes) Without) Compare(
        Game game,
        Action<bool> switchIt,
        Action? beforeFrame = null
    )
    {
        List<(double Milliseconds, long Bytes)> with = [];
        List<(double Milliseconds, long Bytes)> without = [];
        for (var turn = 0; turn < Turns; turn++)
        {
            var isOn = turn % 2 == 0;
            switchIt(isOn);
            for (var i = 0; i < FramesOfTurn; i++)
            {
                beforeFrame?.Invoke();
                var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                game.FrameAndPicture(ScriptPlayer.FrameSeconds);
                if (i >= SettlingFrames)
                    (isOn ? with : without).Add(
                        (Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - allocated)
                    );
            }
        }
        return (Middle(with), Middle(without));

        // Some work is done only in every other frame, so a median would show the time either with or without it. Average the middle half
        // instead.
        static (double, long) Middle(List<(double Milliseconds, long Bytes)> frames) =>
            (
                frames.Select(f => f.Milliseconds).Order().Skip(frames.Count / 4).Take(frames.Count / 2).Average(),
                frames.Select(f => f.Bytes).Order().ElementAt(frames.Count / 2)
            );
    }
}
