using Raylib_cs;

namespace ZarnWindow;

/// <summary>Keeps to a number of frames a second.</summary>
sealed class FramePacer
{
    double next;

    /// <summary>The last frame ended before its time.</summary>
    public bool HasTime { get; private set; }

    /// <param name="framesPerSecond">0 is no limit.</param>
    public void Wait(int framesPerSecond)
    {
        var now = Raylib.GetTime();
        HasTime = next > now;
        if (framesPerSecond > 0 && HasTime)
            Raylib.WaitTime(next - now);
        // A late frame isn't made up for: the next ones would come in a rush.
        next = Math.Max(next, now) + (framesPerSecond > 0 ? 1.0 / framesPerSecond : 0.0);
    }
}
