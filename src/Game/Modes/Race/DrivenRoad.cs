using System.Numerics;

namespace ZarnStudios;

/// <summary>Tracks how much of a race a car has driven, as seen by the server. The player's client can't be trusted with that.</summary>
sealed class DrivenRoad(RaceQuarters road)
{
    /// <summary>Maximum plausible speed, in m/s.</summary>
    const float MaxSpeed = 120f;

    /// <summary>
    /// Extra distance, in meters, by which a reset may move the car. Positions even farther away are ignored, because the car was
    /// teleported.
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

    Vector3 place;
    double seenAt = double.NegativeInfinity;

    public bool IsWhole => entered >= road.All;

    /// <summary>Maximum distance that the car can have driven, in meters: up to the end of its current quarter.</summary>
    public float MaxMeters => entered * road.Length;

    /// <summary>Updates the progress. The car may skip one quarter, since the server can't see it while the connection is down.</summary>
    /// <param name="allLeaps">Number of times that the car has been reset or teleported so far.</param>
    public void Update(Vector3 now, int allLeaps, double time)
    {
        leaps.Take(time, allLeaps - knownLeaps);
        knownLeaps = allLeaps;
        if (!leaps.Has(time))
            return;
        if (Vector3.Distance(place, now) > MaxSpeed * (time - seenAt) + Reset || road.Of(now) is not (>= 0 and var quarter))
            return;
        place = now;
        seenAt = time;
        var ahead = (quarter - entered % RaceQuarters.Count + RaceQuarters.Count) % RaceQuarters.Count;
        if (ahead <= 1)
            entered += ahead + 1;
    }
}
