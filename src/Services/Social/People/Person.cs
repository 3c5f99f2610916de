namespace ZarnServices;

/// <summary>Somebody whom the game plays. What he is like follows from his number, so it needs no keeping.</summary>
sealed record Person(int Number, string Player)
{
    /// <summary>Each hour so many are there whatever their habits: nobody ever finds the place empty.</summary>
    const int AlwaysThere = 4;
    const double Evenings = 0.7,
        Afternoons = 0.25;

    /// <summary>His own chance: the same in every file and at every start.</summary>
    public Random Chance(int salt) => new(unchecked(Number * 7919 + salt * 104729 + 17));

    // ---- Hours, in the time of those who play here ----

    public bool IsOnline(DateTime local, int people) =>
        IsOnDuty(HourOf(local), people)
        || SessionsOf(local.Date).Concat(SessionsOf(local.Date.AddDays(-1))).Any(session => session.From <= local && local < session.To);

    /// <summary>When he was there last; now, if he is.</summary>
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

    static (DateTime, DateTime) Session(Random chance, DateTime from, int least, int most) =>
        (from, from.AddMinutes(chance.Next(least, most)));

    // ---- Habits ----

    /// <summary>One in three keeps close to a real player.</summary>
    public bool IsCompanion => Number % 3 == 0;

    public T Favourite<T>(IReadOnlyList<T> things) => things[Chance(1).Next(things.Count)];

    /// <summary>Experience in an hour of play.</summary>
    public int Pace => Chance(2).Next(120, 420);

    /// <summary>Some have friends enough.</summary>
    public bool LikesCompany => Chance(3).Next(4) > 0;

    /// <summary>Characters a second.</summary>
    public double TypingSpeed => 6 + 6 * Chance(4).NextDouble();
}
