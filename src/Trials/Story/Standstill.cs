using System.Numerics;

namespace ZarnTrials;

/// <summary>Measures how long a car stays in one place while the driver tries to move it.</summary>
sealed class Standstill
{
    /// <summary>Distance, in meters, that the car must move to count as free. Rocking back and forth isn't enough.</summary>
    const float FreeDistance = 2f;

    Vector3 place;
    float seconds;

    public float Longest { get; private set; }

    /// <summary>Must be called in each frame in which the driver tries to move.</summary>
    public void Watch(Vector3 car, float passed)
    {
        if (Vector3.Distance(car, place) > FreeDistance)
        {
            place = car;
            seconds = 0f;
        }
        Longest = MathF.Max(Longest, seconds += passed);
    }
}
