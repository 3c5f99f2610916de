namespace ZarnServices;

/// <summary>A player simulated by the game. Habits and tastes follow from the number, so they aren't stored.</summary>
sealed record SimulatedPlayer(int Number, string Player)
{
    /// <summary>
    /// Number of simulated players who are online at any time, so that nobody ever finds the game empty. They change every hour.
    /// </summary>
    const int AlwaysThere = 4;

    /// <summary>Probability of playing in the evening.</summary>
    const double Evenings = 0.7;

    /// <summary>Probability of playing in the afternoon.</summary>
    const double Afternoons = 0.25;

    /// <summary>Returns the player's own random numbers, which are the same in every database and after every start.</summary>
    public Random Chance(int salt) => new(unchecked(Number * 7919 + salt * 104729 + 17));

    // ---- Hours ----

    /// <param name="zone">Offset of the player's time zone from UTC.</param>
    /// <param name="people">Number of simulated players.</param>
    public bool IsOnline(DateTime utc, TimeSpan zone, int people) =>
        IsOnDuty(HourOf(utc), people) || LatestSessions(utc, zone).Any(session => session.From <= utc && utc < session.To);

    /// <summary>Returns when the player was last online: now, if they still are.</summary>
    public DateTime LastSeen(DateTime utc, TimeSpan zone, int people)
    {
        if (IsOnline(utc, zone, people))
            return utc;
        var hour = HourOf(utc);
        while (!IsOnDuty(hour, people))
            hour--;
        return LatestSessions(utc, zone)
            .Select(static session => session.To)
            .Where(end => end <= utc)
            .Append(DateTime.UnixEpoch.AddHours(hour + 1))
            .Max();
    }

    bool IsOnDuty(int hour, int people) => (Number - hour * AlwaysThere % people + people) % people < AlwaysThere;

    static int HourOf(DateTime utc) => (int)Math.Floor((utc - DateTime.UnixEpoch).TotalHours);

    /// <summary>Returns the sessions of today and yesterday, in UTC.</summary>
    IEnumerable<(DateTime From, DateTime To)> LatestSessions(DateTime utc, TimeSpan zone)
    {
        var today = (utc + zone).Date;
        return SessionsOf(today).Concat(SessionsOf(today.AddDays(-1))).Select(session => (session.From - zone, session.To - zone));
    }

    IEnumerable<(DateTime From, DateTime To)> SessionsOf(DateTime day)
    {
        var chance = Chance((day - DateTime.UnixEpoch).Days);
        if (chance.NextDouble() < Evenings)
            yield return Session(chance, day.AddHours(18 + 4.5 * chance.NextDouble()), 60, 150);
        if (chance.NextDouble() < Afternoons)
            yield return Session(chance, day.AddHours(11 + 6 * chance.NextDouble()), 20, 60);
    }

    static (DateTime, DateTime) Session(Random chance, DateTime from, int minMinutes, int maxMinutes) =>
        (from, from.AddMinutes(chance.Next(minMinutes, maxMinutes)));

    /// <summary>
    /// Returns a number that ranks the time zones in which the player could live. It's a hash instead of a random number, because similar
    /// seeds give similar first numbers, and nearly everybody would prefer the same zone.
    /// </summary>
    public uint PreferenceFor(TimeSpan zone)
    {
        const uint factor = 0x45D9F3B;
        var hash = unchecked((uint)(Number * 7919 + (int)zone.TotalMinutes));
        hash = unchecked((hash ^ hash >> 16) * factor);
        hash = unchecked((hash ^ hash >> 16) * factor);
        return hash ^ hash >> 16;
    }

    // ---- Habits ----

    /// <summary>How far the player gets before starting over, from 0 to 1. There are many beginners and few veterans.</summary>
    public double Ambition => Math.Pow(Chance(6).NextDouble(), 4);

    /// <summary>
    /// Whether the player's experience stays close to a real player's. One simulated player in three is such a companion.
    /// </summary>
    public bool IsCompanion => Number % 3 == 0;

    public T Favorite<T>(IReadOnlyList<T> things) => things[Chance(1).Next(things.Count)];

    /// <summary>Experience gained in an hour of playing.</summary>
    public int Pace => Chance(2).Next(120, 420);

    /// <summary>Whether the player accepts friend requests.</summary>
    public bool LikesCompany => Chance(3).Next(4) > 0;

    /// <summary>In characters per second.</summary>
    public double TypingSpeed => 6 + 6 * Chance(4).NextDouble();
}
