using System.Numerics;

namespace ZarnTrials;

/// <summary>How long a car stays in one place while somebody tries to drive it away.</summary>
sealed class Standstill
{
    /// <summary>Metres: who rocks it back and forth hasn't freed it.</summary>
    const float Away = 2f;

    Vector3 place;
    float seconds;

    public float Longest { get; private set; }

    /// <summary>In each frame in which he tries.</summary>
    public void Watch(Vector3 car, float passed)
    {
        if (Vector3.Distance(car, place) > Away)
            (place, seconds) = (car, 0f);
        Longest = MathF.Max(Longest, seconds += passed);
    }
}
