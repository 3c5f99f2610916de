using System.Numerics;

namespace ZarnStudios;

/// <summary>Tracks how much of a race a car has driven, as seen by the server. The player's client can't be trusted with that.</summary>
/// <param name="minSeconds">Minimum plausible race time. A car that needs less doesn't count as finished.</param>
sealed class DrivenRoad(RaceQuarters road, float minSeconds)
{
    /// <summary>Maximum plausible speed, in m/s.</summary>
    const float MaxSpeed = 120f;

    /// <summary>
    /// Distance, in meters, that a reset may move the car, in addition to what it can have driven. Positions farther away are ignored,
    /// because the car was teleported.
    /// </summary>
    const float Reset = 50f;

    /// <summary>Burst limit for resets. A car that is reset more often isn't really driving.</summary>
    const double MaxLeaps = 10.0;

    /// <summary>Resets allowed per second once the burst limit is used up.</summary>
    const double LeapsPerSecond = 0.2;

    readonly RateLimiter leaps = new(LeapsPerSecond, MaxLeaps);
    int knownLeaps;

    /// <summary>Number of quarters that the car has entered, over all laps.</summary>
    int entered;

    bool wasTooFast;
    Vector3 place;
    double seenAt = double.NegativeInfinity;

    public bool IsWhole => entered >= road.All && !wasTooFast;

    /// <summary>
    /// Race time at which the car would reach the finish at its average speed so far, in seconds. Tells when it may have finished while the
    /// connection was down.
    /// </summary>
    public float ExpectedSeconds { get; private set; } = float.PositiveInfinity;

    /// <summary>Maximum distance that the car can have driven, in meters: up to the end of its current quarter.</summary>
    public float MaxMeters => entered * road.Length;

    /// <summary>Updates the progress. The car may skip one quarter, since the server can't see it while the connection is down.</summary>
    /// <param name="allLeaps">Number of times that the car has been reset or teleported so far.</param>
    /// <param name="raceSeconds">Time since the start of the race.</param>
    public void Update(Vector3 now, int allLeaps, double time, double raceSeconds)
    {
        leaps.Take(time, allLeaps - knownLeaps);
        knownLeaps = allLeaps;
        if (!leaps.Has(time))
            return;
        if (Vector3.Distance(place, now) > MaxSpeed * (time - seenAt) + Reset || road.DistanceAt(now) is not { } distance)
            return;
        place = now;
        seenAt = time;
        Enter(road.QuarterAt(distance), raceSeconds);
        if (entered > 0 && road.ShareAt((entered - 1) / RaceQuarters.Count, distance) is > 0f and <= 1f and var share)
            ExpectedSeconds = (float)raceSeconds / share;
    }

    void Enter(int quarter, double raceSeconds)
    {
        var ahead = (quarter - entered % RaceQuarters.Count + RaceQuarters.Count) % RaceQuarters.Count;
        if (ahead > 1)
            return;
        var wasUnderway = entered < road.All;
        entered += ahead + 1;
        if (wasUnderway && entered >= road.All)
            wasTooFast = raceSeconds < minSeconds;
    }
}
