using System.Numerics;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// Moves a modified client's car along another player's trail, a few seconds behind. Before the finish, the client
/// pretends that its connection is interrupted.
/// </summary>
/// <param name="raceMeters">Length of the race.</param>
sealed class TrailDrive(float raceMeters)
{
    const double DelaySeconds = 6.0;

    const double SilentSeconds = 9.0;

    /// <summary>Distance to the finish, in meters, at which the silence begins. The car needs about eight seconds for it.</summary>
    const float SilentMeters = 300f;

    readonly Queue<TimedPose> trail = [];
    float driven;
    TimedPose last;
    double silentSince;

    /// <summary>Whether the pretended interruption is over, and the client claims to have finished during it.</summary>
    public bool HasReturned { get; private set; }

    public bool IsSilent(double now)
    {
        if (silentSince == 0.0 && driven > raceMeters - SilentMeters)
            silentSince = now;
        HasReturned = silentSince > 0.0 && now > silentSince + SilentSeconds;
        return silentSince > 0.0 && !HasReturned;
    }

    /// <param name="now">Time on the server's clock, in seconds.</param>
    /// <param name="own">Where the car stands until it follows the trail.</param>
    public TimedPose Move(double now, Liar.Thing? leader, Vector3 own)
    {
        if (leader is not null)
            trail.Enqueue(new(now, leader.Position, Quaternion.Identity, leader.Velocity));
        if (last == default)
            last = new(now, own, Quaternion.Identity, Vector3.Zero);
        while (trail.TryPeek(out var next) && next.Time < now - DelaySeconds)
        {
            driven += Vector3.Distance(last.Position, next.Position);
            last = trail.Dequeue();
        }
        return last with { Time = now };
    }
}
