using System.Diagnostics;

namespace ZarnTrials;

/// <summary>One question at a time, and how long each waits for its answer.</summary>
sealed class Waits
{
    const double LateMilliseconds = 200.0;

    readonly Lock gate = new();
    long since;

    public int Count { get; private set; }
    public int Late { get; private set; }
    public double Slowest { get; private set; }

    public bool Begin()
    {
        lock (gate)
        {
            if (since != 0)
                return false;
            since = Stopwatch.GetTimestamp();
            return true;
        }
    }

    /// <summary>Time in which this program looked at no answer isn't the other side's.</summary>
    public void Excuse(double seconds)
    {
        lock (gate)
            if (since != 0)
                since += (long)(seconds * Stopwatch.Frequency);
    }

    public void End()
    {
        lock (gate)
        {
            if (since == 0)
                return;
            var waited = Stopwatch.GetElapsedTime(since).TotalMilliseconds;
            (since, Count, Slowest) = (0, Count + 1, Math.Max(Slowest, Math.Round(waited)));
            if (waited > LateMilliseconds)
                Late++;
        }
    }
}
