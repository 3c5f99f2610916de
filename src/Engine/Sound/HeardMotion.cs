using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Estimates the velocity of a source or the listener. Jumps, such as a car reset or a camera change, don't count as motion.
/// </summary>
struct HeardMotion
{
    /// <summary>Change of velocity within one frame, in m/s, above which the object has probably jumped.</summary>
    const float Jump = 20f;

    Vector3 lastPosition;
    Vector3 measured;
    Vector3 accepted;
    int measures;

    public Vector3 Follow(Vector3 position, float seconds)
    {
        if (seconds <= 0f)
            return accepted;
        var now = (position - lastPosition) / seconds;
        lastPosition = position;
        if (measures++ == 0)
            return accepted;
        // Two successive measurements that agree are real motion, however suddenly it began.
        if (Vector3.Distance(now, accepted) < Jump || measures > 2 && Vector3.Distance(now, measured) < Jump)
            accepted = now;
        measured = now;
        return accepted;
    }
}
