using System.Numerics;

namespace ZarnNetwork;

/// <remarks>Motions that are the same everywhere may carry an object on all screens at once: news of its place would come late.</remarks>
public sealed partial class NetworkTransform
{
    /// <summary>Afterwards it waits until the news has come so near to where it is, metres, and so long at most, seconds.</summary>
    const float Met = 0.1f,
        LongestWait = 1f;

    [Runtime]
    bool goesAlone;

    [Runtime]
    float untilMet;

    /// <summary>Where it is watched, no news moves it until it is let go.</summary>
    public void GoAlone(bool on) => (goesAlone, untilMet) = (on, on ? LongestWait : untilMet);

    /// <summary>It goes on from where it was carried, without a leap.</summary>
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
