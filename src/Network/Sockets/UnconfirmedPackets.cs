using System.Diagnostics;

namespace ZarnNetwork;

/// <summary>Counts the packets that were sent over a line, but that the other end hasn't confirmed yet.</summary>
sealed class UnconfirmedPackets
{
    /// <summary>Time of the last confirmation, or when the first of the packets was sent. In ticks of <see cref="Stopwatch"/>.</summary>
    long lastProgress;

    public int Count { get; private set; }

    /// <summary>Time for which the other end has confirmed nothing, although it should.</summary>
    public TimeSpan Silence => Count > 0 ? Stopwatch.GetElapsedTime(lastProgress) : TimeSpan.Zero;

    public void Add()
    {
        if (Count++ == 0)
            lastProgress = Stopwatch.GetTimestamp();
    }

    public void Confirm()
    {
        Count--;
        lastProgress = Stopwatch.GetTimestamp();
    }
}
