using System.Numerics;

namespace ZarnEngine;

/// <summary>How fast a source or the ears move. A jump, as of a car that is reset or a camera that changes, is no motion.</summary>
struct HeardMotion
{
    /// <summary>m/s by which nothing changes its speed in one frame.</summary>
    const float Jump = 20f;

    Vector3 place,
        measured,
        accepted;
    int measures;

    public Vector3 Follow(Vector3 position, float seconds)
    {
        if (seconds <= 0f)
            return accepted;
        var now = (position - place) / seconds;
        place = position;
        if (measures++ == 0)
            return accepted;
        // Two frames that agree are a motion, however sudden it began.
        if (Vector3.Distance(now, accepted) < Jump || measures > 2 && Vector3.Distance(now, measured) < Jump)
            accepted = now;
        measured = now;
        return accepted;
    }
}
