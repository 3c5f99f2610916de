using System.Diagnostics;

namespace ZarnTrials;

/// <summary>What something costs a frame: the same drive with it and without, turn by turn, so that a busy machine slows both.</summary>
static class TurnByTurn
{
    const int Turns = 8,
        FramesOfTurn = 40,
        Settling = 4;

    /// <param name="beforeFrame">Whoever drives.</param>
    public static ((double Milliseconds, long Bytes) With, (double Milliseconds, long Bytes) Without) Compare(
        Game game,
        Action<bool> switchIt,
        Action? beforeFrame = null
    )
    {
        List<(double Milliseconds, long Bytes)> with = [],
            without = [];
        for (var turn = 0; turn < Turns; turn++)
        {
            var isOn = turn % 2 == 0;
            switchIt(isOn);
            for (var i = 0; i < FramesOfTurn; i++)
            {
                beforeFrame?.Invoke();
                var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                game.FrameAndPicture(ScriptPlayer.FrameSeconds);
                if (i >= Settling)
                    (isOn ? with : without).Add(
                        (Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - allocated)
                    );
            }
        }
        return (Middle(with), Middle(without));

        // Some things are done in every other frame only, so of the times it is the middle half's average.
        static (double, long) Middle(List<(double Milliseconds, long Bytes)> frames) =>
            (
                frames.Select(f => f.Milliseconds).Order().Skip(frames.Count / 4).Take(frames.Count / 2).Average(),
                frames.Select(f => f.Bytes).Order().ElementAt(frames.Count / 2)
            );
    }
}
