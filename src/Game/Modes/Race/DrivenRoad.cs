using System.Numerics;

namespace ZarnStudios;

/// <summary>How much of a race a car has driven, by what the server has seen of it. Its driver's game may say anything.</summary>
sealed class DrivenRoad(RaceQuarters road)
{
    /// <summary>m/s, and metres that a reset may add: whoever is farther away was put there.</summary>
    const float Quickest = 120f,
        Reset = 50f;

    /// <summary>Resets that an unlucky race has, at once and a second. Who is put elsewhere more often doesn't drive.</summary>
    const double MostLeaps = 10.0,
        LeapsPerSecond = 0.2;

    readonly Allowance leaps = new(LeapsPerSecond, MostLeaps);
    int knownLeaps;

    /// <summary>Quarters that it has come into, of all laps.</summary>
    int entered;
    Vector3 place;
    double seenAt = double.NegativeInfinity;

    public bool IsWhole => entered >= road.All;

    /// <summary>Metres: the end of the quarter in which it is.</summary>
    public float Most => entered * road.Length;

    /// <summary>One quarter may be missing: nobody saw the car while its driver had no line.</summary>
    /// <param name="allLeaps">How often the car was put elsewhere until now.</param>
    public void Look(Vector3 now, int allLeaps, double time)
    {
        leaps.Take(time, allLeaps - knownLeaps);
        knownLeaps = allLeaps;
        if (!leaps.Has(time))
            return;
        if (Vector3.Distance(place, now) > Quickest * (time - seenAt) + Reset || road.Of(now) is not (>= 0 and var quarter))
            return;
        (place, seenAt) = (now, time);
        var ahead = (quarter - entered % RaceQuarters.Count + RaceQuarters.Count) % RaceQuarters.Count;
        if (ahead <= 1)
            entered += ahead + 1;
    }
}
