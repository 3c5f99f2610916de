using Raylib_cs;

namespace ZarnWindow;

/// <summary>Keeps to a number of frames a second.</summary>
sealed class FramePacer
{
    double next;

    /// <param name="framesPerSecond">0 is no limit.</param>
    public void Wait(int framesPerSecond)
    {
        var now = Raylib.GetTime();
        if (framesPerSecond > 0 && next > now) Raylib.WaitTime(next - now);
        // A late frame isn't made up for: the next ones would come in a rush.
        next = Math.Max(next, now) + (framesPerSecond > 0 ? 1.0 / framesPerSecond : 0.0);
    }
}
