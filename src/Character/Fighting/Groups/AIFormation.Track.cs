using System.Numerics;

namespace ZarnCharacter;

/// <summary>Where he has gone lately: where no path leads, his followers go the same way.</summary>
public sealed partial class AIFormation
{
    const int Steps = 64,
        StepsAhead = 2;

    /// <summary>Metres between two steps, and from which on somebody isn't on the track.</summary>
    const float StepLength = 1f,
        OffTrack = 4f;

    [Runtime]
    readonly Vector3[] track = new Vector3[Steps];

    [Runtime]
    int stepCount;

    void LeaveTrack()
    {
        if (stepCount == 0 || Vector3.Distance(track[(stepCount - 1) % Steps], Transform.Position) > StepLength)
            track[stepCount++ % Steps] = Transform.Position;
    }

    /// <summary>Where somebody goes next who is there and follows; to the leader himself when he is off the track or at its end.</summary>
    Vector3 AheadOnTrack(Vector3 from)
    {
        var (nearest, least) = (stepCount, OffTrack);
        for (var i = stepCount - 1; i >= Math.Max(stepCount - Steps, 0); i--)
            if (Vector3.Distance(track[i % Steps], from) is var distance && distance < least)
                (nearest, least) = (i, distance);
        return nearest + StepsAhead < stepCount ? track[(nearest + StepsAhead) % Steps] : Transform.Position;
    }
}
