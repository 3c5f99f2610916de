using System.Diagnostics;

namespace ZarnTrials;

/// <summary>Measures how long requests wait for their responses, one request at a time.</summary>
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

    /// <summary>Excludes time during which this program couldn't receive responses.</summary>
    public void Exclude(double seconds)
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
            since = 0;
            Count++;
            Slowest = Math.Max(Slowest, Math.Round(waited));
            if (waited > LateMilliseconds)
                Late++;
        }
    }
}
