namespace ZarnTrials;

/// <summary>One trait of one car or person, as one game has shown it over time.</summary>
sealed class Track
{
    /// <summary>Time, in seconds, for which something that blinks counts as on after it was last seen.</summary>
    public const double Afterglow = 0.7;

    readonly Trait trait;

    public Track(Trait trait, IEnumerable<Appearance> appearances)
    {
        this.trait = trait;
        Points = [.. appearances.Where(one => one.Shown.ContainsKey(trait.Name)).Select(one => (one.Time, one.Shown[trait.Name]))];
        if (!trait.Blinks)
            return;
        var lastOn = double.NegativeInfinity;
        for (var i = 0; i < Points.Length; i++)
        {
            var (time, value) = Points[i];
            if (value is true)
                lastOn = time;
            Points[i] = (time, time - lastOn < Afterglow);
        }
    }

    public (double Time, object Value)[] Points { get; }

    /// <summary>Whether a time lies between the first and the last value.</summary>
    public bool Covers(double time) => Points is [var first, .., var last] && time >= first.Time && time <= last.Time;

    /// <summary>Returns the value that is closest to a wanted one, among those from a period. Null if there is none.</summary>
    public object? Closest(object wanted, double from, double to)
    {
        object? closest = null;
        var next = Array.FindIndex(Points, point => point.Time >= from);
        for (; next >= 0 && next < Points.Length && Points[next].Time <= to; next++)
            if (closest is null || trait.Difference(wanted, Points[next].Value) < trait.Difference(wanted, closest))
                closest = Points[next].Value;
        return closest;
    }
}
