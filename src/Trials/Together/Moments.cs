namespace ZarnTrials;

/// <summary>The moments at which a game, or one car or person in it, was recorded.</summary>
/// <param name="moments">In order. While a connection is interrupted, nothing can be compared.</param>
sealed class Moments(IEnumerable<(double Time, bool IsInterrupted)> moments)
{
    /// <summary>
    /// Time between two records, in seconds, above which nothing can be compared: the game was loading, or the machine had no time for it.
    /// </summary>
    const double MaxPause = 0.25;

    readonly (double Time, bool IsInterrupted)[] moments = [.. moments];

    public double Start => moments.Length > 0 ? moments[0].Time : double.PositiveInfinity;

    /// <summary>Whether there are records all the way from one time to another.</summary>
    public bool RanThrough(double from, double to)
    {
        var last = from;
        foreach (var (time, isInterrupted) in moments)
        {
            if (time < from)
                continue;
            if (isInterrupted || time - last > MaxPause)
                return false;
            last = time;
            if (time >= to)
                return true;
        }
        return false;
    }
}
