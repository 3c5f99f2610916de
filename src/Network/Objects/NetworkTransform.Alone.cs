using System.Numerics;

namespace ZarnNetwork;

/// <remarks>
/// An animation that plays identically on every machine, like getting into a car, can move the object locally. Received poses would lag
/// behind the animation.
/// </remarks>
public sealed partial class NetworkTransform
{
    /// <summary>Distance to the received pose, in meters, below which the object follows received poses again.</summary>
    const float ArrivedDistance = 0.1f;

    /// <summary>Maximum time, in seconds, for which received poses are still ignored after the animation.</summary>
    const float MaxWaitSeconds = 1f;

    [Runtime]
    bool isMovedLocally;

    [Runtime]
    float waitSecondsLeft;

    /// <summary>While this is on, watchers ignore received poses, and the local animation moves the object.</summary>
    public void MoveLocally(bool on) => (isMovedLocally, waitSecondsLeft) = (on, on ? MaxWaitSeconds : waitSecondsLeft);

    /// <summary>
    /// Returns whether received poses are ignored. Once they no longer are, the object moves smoothly from its position to the received
    /// one.
    /// </summary>
    bool IgnoresPoses(Vector3 received)
    {
        if (!isMovedLocally && waitSecondsLeft <= 0f)
            return false;
        if (!isMovedLocally)
            waitSecondsLeft = Vector3.Distance(received, Transform.Position) < ArrivedDistance ? 0f : waitSecondsLeft - Time.UnscaledDelta;
        if (!isMovedLocally && waitSecondsLeft <= 0f)
            track.ContinueFrom(Transform.Position);
        return true;
    }
}
