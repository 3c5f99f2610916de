using System.Numerics;

namespace ZarnTrials;

/// <summary>Moves a modified client's car at a constant speed and without leaps, along a race's road or through resting players.</summary>
/// <param name="road">If null, the car drives back and forth through each player in turn.</param>
sealed class EvenDrive(RoadLine? road)
{
    /// <summary>144 km/h, in m/s.</summary>
    const float Speed = 40f;

    /// <summary>Distance from a player, in meters, at which the car turns around to drive through them again.</summary>
    const float Range = 60f;

    float distance;
    double before;
    int pass = -1;
    Vector3 victim;

    /// <param name="now">Time on the server's clock, in seconds.</param>
    public (Vector3 Position, Vector3 Velocity) Move(double now, IReadOnlyList<Liar.Thing> others)
    {
        distance += before == 0.0 ? 0f : Speed * (float)(now - before);
        before = now;
        if (road is not null)
        {
            var sample = road.AtDistance(distance % road.Length);
            return (sample.Position, Speed * sample.Forward);
        }
        var passed = distance % (4f * Range);
        if (others.Count > 0 && pass != (int)(distance / (4f * Range)))
        {
            pass = (int)(distance / (4f * Range));
            victim = others[pass % others.Count].Position;
        }
        var isReturning = passed > 2f * Range;
        var along = isReturning ? 3f * Range - passed : passed - Range;
        return (victim + along * Vector3.UnitZ, (isReturning ? -Speed : Speed) * Vector3.UnitZ);
    }
}
