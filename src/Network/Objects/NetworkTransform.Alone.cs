using System.Numerics;

namespace ZarnNetwork;

/// <remarks>
/// An animation that plays identically on every machine, like getting into a car, can move the object locally: received poses would lag
/// behind it.
/// </remarks>
public sealed partial class NetworkTransform
{
    /// <summary>Distance to the received pose, in meters, below which the object follows received poses again.</summary>
    const float Met = 0.1f;

    /// <summary>Maximum time to wait for that, in seconds.</summary>
    const float LongestWait = 1f;

    [Runtime]
    bool goesAlone;

    [Runtime]
    float untilMet;

    /// <summary>While turned on, watchers ignore received poses, and the local animation moves the object.</summary>
    public void GoAlone(bool on) => (goesAlone, untilMet) = (on, on ? LongestWait : untilMet);

    /// <summary>
    /// Returns whether received poses are still ignored. Afterward the object continues from where it is, without a jump.
    /// </summary>
    bool IsAlone(Vector3 news)
    {
        if (!goesAlone && untilMet <= 0f)
            return false;
        if (!goesAlone)
            untilMet = Vector3.Distance(news, Transform.Position) < Met ? 0f : untilMet - Time.UnscaledDelta;
        if (!goesAlone && untilMet <= 0f)
            track.GoOnFrom(Transform.Position);
        return true;
    }
}
