namespace ZarnNetwork;

/// <summary>
/// A client's estimate of its server's clock, based on round trips. It assumes that the fastest recent trips in both directions took
/// equally long.
/// </summary>
sealed class SharedClock
{
    const int MaxTrips = 24;
    const double Tolerance = 0.005;

    /// <summary>Interval between the first requests, in seconds.</summary>
    const double FirstInterval = 0.05;

    /// <summary>Interval between later requests, in seconds.</summary>
    const double LaterInterval = 0.5;

    /// <summary>Time constant for following a better estimate, in seconds. Prevents jumps of the clock.</summary>
    const double FollowSeconds = 1.0;

    /// <summary>
    /// Measured duration of each trip, in seconds: arrival by the receiver's clock minus departure by the sender's. It includes the
    /// difference between the clocks.
    /// </summary>
    readonly (double There, double Back)[] trips = new (double, double)[MaxTrips];

    double nextQuestion;
    double difference;
    double lastNow;
    int count;

    /// <summary>Whether the server has responded yet.</summary>
    public bool IsKnown => count > 0;

    public void Reset() => (count, nextQuestion, difference) = (0, 0.0, 0.0);

    public bool IsTimeToAsk(double now)
    {
        if (now < nextQuestion)
            return false;
        nextQuestion = now + (count < MaxTrips / 2 ? FirstInterval : LaterInterval);
        return true;
    }

    public void Take(double asked, double server, double now)
    {
        if (!double.IsFinite(asked) || !double.IsFinite(server) || asked > now)
            return;
        var trip = (There: server - asked, Back: now - server);
        if (HasClockJumped(trip))
            count = 0;
        trips[count++ % MaxTrips] = trip;
        if (count <= MaxTrips / 2)
            difference = EstimateDifference();
    }

    /// <summary>
    /// Whether one of the clocks has jumped. If so, the durations measured for a trip there and a trip back can add up to less than zero.
    /// </summary>
    bool HasClockJumped((double There, double Back) now)
    {
        for (var i = 0; i < Math.Min(count, MaxTrips); i++)
            if (Math.Min(now.There + trips[i].Back, trips[i].There + now.Back) < -Tolerance)
                return true;
        return false;
    }

    public double At(double now)
    {
        if (!IsKnown)
            return now;
        if (now > lastNow)
            difference += (EstimateDifference() - difference) * Math.Min((now - lastNow) / FollowSeconds, 1.0);
        lastNow = now;
        return now + difference;
    }

    double EstimateDifference()
    {
        var (there, back) = trips[0];
        for (var i = 1; i < Math.Min(count, MaxTrips); i++)
        {
            there = Math.Min(there, trips[i].There);
            back = Math.Min(back, trips[i].Back);
        }
        return (there - back) / 2.0;
    }
}
