namespace ZarnTrials;

/// <summary>
/// Compares what two games have presented of the same cars and people. What one game shows, the other must show, too, at most
/// <see cref="MaxDelay"/> earlier or later.
/// </summary>
public sealed class AppearanceComparison
{
    /// <summary>Time, in seconds, by which the games may be apart.</summary>
    const double MaxDelay = 1.0;

    /// <summary>Duration, in seconds, from which a difference counts. Shorter ones may lie between two messages.</summary>
    const double MinDuration = 0.35;

    /// <summary>Time, in seconds, for which players must have been in the same match before everything has to be in both games.</summary>
    const double ArrivalSeconds = 3.0;

    readonly List<(double Time, string Text)> differences = [];
    readonly HashSet<Trait> happened = [];
    readonly double start;

    internal AppearanceComparison(GameRecord one, GameRecord other)
    {
        start = Math.Min(one.Moments.Start, other.Moments.Start);
        Compare(one, other);
        Compare(other, one);
    }

    /// <summary>The first difference in each trait of each car and person, in order of time.</summary>
    public IEnumerable<string> Differences => differences.OrderBy(static one => one.Time).Select(static one => one.Text);

    /// <summary>Traits that couldn't be compared, because no car or person that was in both games ever had them.</summary>
    public IEnumerable<string> Missing => CarTraits.All.Union(PersonTraits.All).Except(happened).Select(static trait => trait.Name);

    /// <summary>Compares two files of <see cref="AppearanceRecorder"/>. Returns a sentence for each problem.</summary>
    public static IReadOnlyList<string> FindProblems(string file, string otherFile)
    {
        var comparison = new AppearanceComparison(GameRecord.Read(file), GameRecord.Read(otherFile));
        return
        [
            .. comparison.Differences,
            .. comparison.Missing.Select(static trait => $"Nothing was compared for \"{trait}\", because it never happened."),
        ];
    }

    /// <summary>Compares everything that the first game simulates.</summary>
    void Compare(GameRecord own, GameRecord other)
    {
        foreach (var subject in own.Subjects)
        {
            var simulated = subject.Where(static one => one.IsSimulated).ToArray();
            if (simulated is not [var first, ..])
                continue;
            var watched = other.Subjects[subject.Key].Where(static one => !one.IsSimulated).ToArray();
            var (ownMoments, otherMoments) = (MomentsOf(simulated), MomentsOf(watched));
            foreach (var trait in first.IsCar ? CarTraits.All : PersonTraits.All)
            {
                Func<double, bool> isComparable =
                    trait == Trait.Presence ? time => AreTogether(own, other, time) : time => RanThrough(ownMoments, otherMoments, time);
                var (truth, copy) = (new Track(trait, simulated), new Track(trait, watched));
                var missed = FindDifference(trait, truth, copy, isComparable);
                var added = trait.WhyElsewhere is null ? FindDifference(trait, copy, truth, isComparable) : null;
                if (missed is null && added is null)
                    continue;
                var isMissed = added is null || missed?.Time <= added.Time;
                var found = isMissed ? missed! : added!;
                var (real, shown) = isMissed ? (found.Value, found.Other) : (found.Other, found.Value);
                var text = Tell($"{Name(first, own)} {trait.Name}", trait, real, shown, other.Player);
                differences.Add(
                    (found.Time, FormattableString.Invariant($"At {found.Time - start:0.0} s, {text} ({found.Seconds:0.0} s long)."))
                );
            }
        }
    }

    static string Name(Appearance subject, GameRecord own) =>
        subject switch
        {
            { IsOwn: false } => $"AI driver {subject.Id}",
            { IsCar: true } => $"{own.Player}'s car",
            _ => own.Player,
        };

    static string Tell(string who, Trait trait, object? real, object? shown, string other) =>
        (real, shown) switch
        {
            (true, _) => $"{who}, but not in {other}'s game",
            (_, true) => $"{who} only in {other}'s game",
            _ => $"{who} {trait.Describe(real!)}, but {trait.Describe(shown!)} in {other}'s game",
        };

    // ---- When the games can be compared ----

    static Moments MomentsOf(Appearance[] subject) => new(subject.Select(static one => (one.Time, one.IsLate)));

    static bool RanThrough(Moments own, Moments other, double time)
    {
        // After an interruption, cars take a moment to return to their places.
        var (from, to) = (time - 2.0 * MaxDelay, time + MaxDelay);
        return own.RanThrough(from, to) && other.RanThrough(from, to);
    }

    static bool AreTogether(GameRecord own, GameRecord other, double time)
    {
        var (from, to) = (time - ArrivalSeconds, time + MaxDelay);
        return own.Moments.RanThrough(from, to)
            && other.Moments.RanThrough(from, to)
            && (own.InCompany.RanThrough(from, to) || other.InCompany.RanThrough(from, to));
    }

    // ---- Differences ----

    /// <param name="Other">Most similar value in the other game. Null if there was none.</param>
    sealed record Difference(double Time, double Seconds, object Value, object? Other);

    /// <summary>Returns the first time at which one game showed what the other didn't show, neither before nor afterward.</summary>
    Difference? FindDifference(Trait trait, Track shown, Track elsewhere, Func<double, bool> isComparable)
    {
        var minSeconds = trait.Blinks ? MinDuration + Track.Afterglow : MinDuration;
        Difference? difference = null;
        foreach (var (time, value) in shown.Points)
        {
            if (value is not (false or 0.0 or "") && elsewhere.Covers(time))
                happened.Add(trait);
            var other = elsewhere.Closest(value, time - MaxDelay, time + MaxDelay);
            var mustMatch = value is not false || trait.WhyElsewhere is null;
            var isDifferent = other is null ? trait == Trait.Presence : mustMatch && trait.Difference(value, other) > trait.Tolerance;
            if (isDifferent && isComparable(time))
                difference = difference is null ? new(time, 0.0, value, other) : difference with { Seconds = time - difference.Time };
            else if (difference?.Seconds >= minSeconds)
                break;
            else
                difference = null;
        }
        return difference?.Seconds >= minSeconds ? difference : null;
    }
}
