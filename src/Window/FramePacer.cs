using Raylib_cs;

namespace ZarnWindow;

/// <summary>Limits the frame rate.</summary>
sealed class FramePacer
{
    double next;

    /// <summary>Whether the last frame finished early.</summary>
    public bool HasTime { get; private set; }

    /// <param name="framesPerSecond">0 for no limit.</param>
    public void Wait(int framesPerSecond)
    {
        var now = Raylib.GetTime();
        HasTime = next > now;
        if (framesPerSecond > 0 && HasTime)
            Raylib.WaitTime(next - now);
        // Don't make up for a late frame. Otherwise, the next ones would come in a rush.
        next = Math.Max(next, now) + (framesPerSecond > 0 ? 1.0 / framesPerSecond : 0.0);
    }
}
