using System.Numerics;

namespace ZarnNetwork;

/// <summary>
/// Makes smooth movement of poses that arrive unevenly, or not at all: it shows them a little
/// late, in the rhythm of their sender's clock.
/// </summary>
sealed class PoseTrack
{
    /// <summary>Seconds behind the quickest arrivals.</summary>
    const double Delay = 0.15;

    /// <summary>Beyond this the object waits for news, seconds.</summary>
    const float LongestGuess = 0.3f;

    /// <summary>The same for what is shown ahead of its news, seconds; and the most that a car's speed changes, m/s².</summary>
    const float LongestLead = 0.5f,
        MostGain = 12f;

    /// <summary>Seconds in which what was guessed wrong is made good.</summary>
    const float Correction = 0.12f;

    /// <summary>Metres that nobody drives between two poses: the object was put elsewhere.</summary>
    const float Jump = 15f;

    /// <summary>Seconds of arrivals that tell how the sender's clock stands to this one: either game may have been held up.</summary>
    const double Window = 1.0;

    /// <summary>Seconds in which the shown time follows the clocks, and what is too far off for that.</summary>
    const double Following = 0.5,
        TooFarOff = 0.5;

    readonly List<TimedPose> poses = new(32);

    /// <summary>The delay of the quickest arrivals in this window and in the one before.</summary>
    double quickest = double.MaxValue,
        quickestBefore = double.MaxValue,
        windowEnd;
    double? clockDifference;
    Vector3 error;
    TimedPose? shown;

    public bool IsEmpty => poses.Count == 0;

    /// <summary>How often the object was put elsewhere.</summary>
    public int Leaps { get; private set; }

    /// <summary>What was shown last, on the clock by which the poses were taken.</summary>
    public double ShownMoment { get; private set; }

    public void Add(TimedPose pose, double now)
    {
        if (now > windowEnd)
            (quickestBefore, quickest, windowEnd) = (quickest, double.MaxValue, now + Window);
        quickest = Math.Min(quickest, now - pose.Time);
        var at = poses.Count;
        while (at > 0 && poses[at - 1].Time >= pose.Time)
            at--;
        if (at < poses.Count && poses[at].Time == pose.Time)
            return;
        if (
            at == poses.Count
            && at > 0
            && Vector3.Distance(poses[at - 1].After((float)(pose.Time - poses[at - 1].Time)).Position, pose.Position) > Jump
        )
        {
            poses.Clear();
            shown = null;
            at = 0;
            Leaps++;
        }
        poses.Insert(at, pose);
    }

    public TimedPose Show(double now, float frameSeconds)
    {
        FollowClocks(frameSeconds);
        var time = ShownMoment = now - clockDifference!.Value - Delay;
        while (poses.Count > 2 && poses[1].Time < time)
            poses.RemoveAt(0);
        var next =
            poses.Count > 1 && poses[0].Time <= time && time <= poses[1].Time ? TimedPose.Between(poses[0], poses[1], time)
            : time < poses[0].Time ? poses[0] with { Time = time }
            : poses[^1].After(MathF.Min((float)(time - poses[^1].Time), LongestGuess));
        error = shown is { } before ? Smooth(before, next, frameSeconds) : Vector3.Zero;
        next = next with { Position = next.Position + error };
        shown = next;
        return next;
    }

    /// <summary>Something else has moved the object: the way from there to the truth fades like any other.</summary>
    public void GoOnFrom(Vector3 position)
    {
        if (shown is { } before)
            shown = before with { Position = position };
    }

    /// <summary>Where it must be by now, from its last pose.</summary>
    /// <param name="now">On the clock by which the poses were taken.</param>
    public TimedPose Lead(double now, float frameSeconds)
    {
        while (poses.Count > 2)
            poses.RemoveAt(0);
        ShownMoment = now;
        var last = poses[^1];
        var gain = 0f;
        if (poses.Count > 1 && last.Time - poses[0].Time is > 0.01 and < 0.3 and var between)
            gain = Math.Clamp((last.Velocity.Length() - poses[0].Velocity.Length()) / (float)between, -MostGain, MostGain);
        var next = last.Ahead((float)Math.Clamp(now - last.Time, 0.0, LongestLead), gain);
        if (shown is { } before)
        {
            next = next with
            {
                Position = next.Position + Smooth(before, next, frameSeconds),
                Rotation = Quaternion.Slerp(
                    next.Rotation,
                    TimedPose.Turned(before.Rotation, next.Turning, frameSeconds),
                    MathF.Exp(-frameSeconds / Correction)
                ),
            };
        }
        shown = next;
        return next;
    }

    void FollowClocks(float frameSeconds)
    {
        var wanted = Math.Min(quickest, quickestBefore);
        var step = wanted - (clockDifference ?? double.MaxValue);
        clockDifference = Math.Abs(step) > TooFarOff ? wanted : clockDifference + step * Math.Min(frameSeconds / Following, 1.0);
    }

    /// <summary>The object goes on as it did; what is left between it and the truth fades.</summary>
    Vector3 Smooth(TimedPose before, TimedPose next, float frameSeconds)
    {
        var expected = before.Position + frameSeconds * next.Velocity;
        return (expected - next.Position) * MathF.Exp(-frameSeconds / Correction);
    }
}
