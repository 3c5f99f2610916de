namespace ZarnServices;

/// <summary>A player simulated by the game. Habits and tastes follow from the number, so they aren't stored.</summary>
sealed record SimulatedPlayer(int Number, string Player)
{
    /// <summary>
    /// Number of simulated players who are always online, so that nobody ever finds the game empty. Others take over every hour.
    /// </summary>
    const int AlwaysThere = 4;

    /// <summary>Probability of playing in the evening.</summary>
    const double Evenings = 0.7;

    /// <summary>Probability of playing in the afternoon.</summary>
    const double Afternoons = 0.25;

    /// <summary>Returns the player's own random numbers, which are the same in every file and after every start.</summary>
    public Random Chance(int salt) => new(unchecked(Number * 7919 + salt * 104729 + 17));

    // ---- Hours, in the time zone of the real players ----

    public bool IsOnline(DateTime local, int people) =>
        IsOnDuty(HourOf(local), people)
        || SessionsOf(local.Date).Concat(SessionsOf(local.Date.AddDays(-1))).Any(session => session.From <= local && local < session.To);

    /// <summary>Returns when the player was last online: now, if they still are.</summary>
    public DateTime LastSeen(DateTime local, int people)
    {
        if (IsOnline(local, people))
            return local;
        var last = SessionsOf(local.Date)
            .Concat(SessionsOf(local.Date.AddDays(-1)))
            .Where(session => session.To <= local)
            .Select(session => session.To)
            .DefaultIfEmpty(DateTime.MinValue)
            .Max();
        var hour = HourOf(local);
        while (!IsOnDuty(hour, people))
            hour--;
        var duty = DateTime.UnixEpoch.AddHours(hour + 1);
        return duty > last ? duty : last;
    }

    bool IsOnDuty(int hour, int people) => (Number - hour * AlwaysThere % people + people) % people < AlwaysThere;

    static int HourOf(DateTime local) => (int)Math.Floor((local - DateTime.UnixEpoch).TotalHours);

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

    // ---- Habits ----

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
