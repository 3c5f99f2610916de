namespace ZarnNetwork;

/// <summary>
/// A client's idea of its server's clock, by round trips: the quickest way there and the quickest way back of the last ones take the same
/// time.
/// </summary>
sealed class SharedClock
{
    const int Kept = 24;
    const double Tolerance = 0.005;

    /// <summary>Seconds between two questions: the first ones come quickly.</summary>
    const double First = 0.05,
        Later = 0.5;

    /// <summary>Seconds in which the shown clock follows a better answer: nothing may jump.</summary>
    const double Following = 1.0;

    /// <summary>Seconds that each way took, by the sender's clock and the receiver's.</summary>
    readonly (double There, double Back)[] trips = new (double, double)[Kept];
    double nextQuestion,
        difference,
        lastNow;
    int count;

    /// <summary>Somebody has answered.</summary>
    public bool IsKnown => count > 0;

    public void Forget() => (count, nextQuestion, difference) = (0, 0.0, 0.0);

    public bool IsTimeToAsk(double now)
    {
        if (now < nextQuestion)
            return false;
        nextQuestion = now + (count < Kept / 2 ? First : Later);
        return true;
    }

    public void Take(double asked, double server, double now)
    {
        if (!double.IsFinite(asked) || !double.IsFinite(server) || asked > now)
            return;
        var trip = (There: server - asked, Back: now - server);
        if (HasMoved(trip))
            count = 0;
        trips[count++ % Kept] = trip;
        if (count <= Kept / 2)
            difference = Best();
    }

    /// <summary>Whatever the clocks say, a way there and a way back take time: else one of the clocks was held up in between.</summary>
    bool HasMoved((double There, double Back) now)
    {
        for (var i = 0; i < Math.Min(count, Kept); i++)
            if (Math.Min(now.There + trips[i].Back, trips[i].There + now.Back) < -Tolerance)
                return true;
        return false;
    }

    public double At(double now)
    {
        if (!IsKnown)
            return now;
        if (now > lastNow)
            difference += (Best() - difference) * Math.Min((now - lastNow) / Following, 1.0);
        lastNow = now;
        return now + difference;
    }

    double Best()
    {
        var (there, back) = trips[0];
        for (var i = 1; i < Math.Min(count, Kept); i++)
            (there, back) = (Math.Min(there, trips[i].There), Math.Min(back, trips[i].Back));
        return (there - back) / 2.0;
    }
}
