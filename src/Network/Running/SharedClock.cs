namespace ZarnNetwork;

/// <summary>A client's idea of its server's clock, by round trips: the quickest of the last ones tells it best.</summary>
sealed class SharedClock
{
    const int Kept = 24;
    const double Tolerance = 0.005;
    /// <summary>Seconds between two questions: the first ones come quickly.</summary>
    const double First = 0.05, Later = 0.5;
    /// <summary>Seconds in which the shown clock follows a better answer: nothing may jump.</summary>
    const double Following = 1.0;

    readonly (double Trip, double Difference)[] trips = new (double, double)[Kept];
    double nextQuestion, difference, lastNow;
    int count;

    /// <summary>Somebody has answered.</summary>
    public bool IsKnown => count > 0;

    public void Forget() => (count, nextQuestion, difference) = (0, 0.0, 0.0);

    public bool IsTimeToAsk(double now)
    {
        if (now < nextQuestion) return false;
        nextQuestion = now + (count < Kept / 2 ? First : Later);
        return true;
    }

    public void Take(double asked, double server, double now)
    {
        if (!double.IsFinite(asked) || !double.IsFinite(server) || asked > now) return;
        var trip = (Trip: now - asked, Difference: server - (asked + now) / 2.0);
        if (HasMoved(trip)) count = 0;
        trips[count++ % Kept] = trip;
        if (count <= Kept / 2) difference = Best();
    }

    /// <summary>No answer is wrong by more than half its trip: one that can't be true beside an earlier one tells that a clock was held up.</summary>
    bool HasMoved((double Trip, double Difference) now)
    {
        for (var i = 0; i < Math.Min(count, Kept); i++)
            if (Math.Abs(now.Difference - trips[i].Difference) > (now.Trip + trips[i].Trip) / 2.0 + Tolerance) return true;
        return false;
    }

    public double At(double now)
    {
        if (!IsKnown) return now;
        if (now > lastNow) difference += (Best() - difference) * Math.Min((now - lastNow) / Following, 1.0);
        lastNow = now;
        return now + difference;
    }

    double Best()
    {
        var best = trips[0];
        for (var i = 1; i < Math.Min(count, Kept); i++)
            if (trips[i].Trip < best.Trip) best = trips[i];
        return best.Difference;
    }
}
