using System.Numerics;

namespace ZarnNetwork;

/// <summary>
/// Moves the object for everybody as it moves where it is simulated: with its owner, or on the server when it has none.
/// While it is carried by another shared object it keeps silent.
/// </summary>
[CallOrder(1000)]
public sealed partial class NetworkTransform : NetworkComponent
{
    /// <summary>Metres from the world's middle along each axis; every place of the game lies well within.</summary>
    public const float FarthestPlace = 20_000f;

    /// <summary>m/s and radians a second that no car reaches.</summary>
    const float Quickest = 120f,
        QuickestTurn = 10f;

    /// <summary>m/s that nobody reaches on his feet.</summary>
    const float QuickestWalker = 20f;

    /// <summary>Seconds between two poses.</summary>
    const float Interval = 0.05f;

    /// <summary>Seconds by which a sender's idea of the server's clock may be ahead.</summary>
    const double MostAhead = 0.5;

    /// <summary>
    /// Watchers see it where it is now, by its speed and its turning, in place of where it was a little ago: others drive against it.
    /// </summary>
    public bool IsLed;

    [Runtime]
    readonly PoseTrack track = new();

    [Runtime]
    float untilNext;

    [Runtime]
    Vector3 last;

    [Runtime]
    Quaternion lastTurn = Quaternion.Identity;

    /// <summary>The last pose is that of the frame before. Else it may be from anywhere, and tells no speed.</summary>
    [Runtime]
    bool isTelling;

    /// <summary>On the server's clock.</summary>
    double Now => Identity.Client is { } client ? client.ServerNow : Time.ExactNow;

    /// <summary>
    /// The moment, on the server's clock, of the pose that is seen here. What else is told of the object with its moment can be shown
    /// with that pose, however late either comes.
    /// </summary>
    public double ShownMoment => IsSimulatedHere || track.IsEmpty ? Now : track.ShownMoment;

    /// <summary>How often its driver has told that it is all of a sudden somewhere else.</summary>
    public int Leaps => track.Leaps;

    /// <summary>When its driver's last word of its place came.</summary>
    [Runtime]
    public double HeardAt { get; private set; }

    public bool IsCarried =>
        Transform.Parent is { } above && above.GetComponentInParent<NetworkIdentity>(includeInactive: true) is not null;

    /// <summary>Before the late calls: feet and wheels find their ground from there.</summary>
    protected override void OnFrame()
    {
        if (track.IsEmpty || !IsServer && !IsClient || IsSimulatedHere || IsCarried)
            return;
        ahead = Now - Time.ExactGameNow;
        if (drawn)
            return;
        var pose =
            IsLed && (IsServer || Identity.Client!.KnowsServersTime)
                ? track.Lead(Now, Time.UnscaledDelta)
                : track.Show(Time.ExactNow, Time.UnscaledDelta);
        if (IsAlone(pose.Position))
            return;
        if (!IsLed && IsClient && Vector3.Distance(pose.Position, Transform.Position) > QuickestWalker * Time.UnscaledDelta)
            BecomeGhost();
        Transform.SetPositionAndRotation(pose.Position, pose.Rotation);
    }

    protected override void OnLateFrame()
    {
        var tells = (IsServer || IsClient) && IsSimulatedHere && !IsCarried;
        if (tells)
            Tell();
        isTelling = tells;
    }

    void Tell()
    {
        var position = Transform.Position;
        // Who was put elsewhere hasn't driven there.
        if (!isTelling || Vector3.Distance(last, position) > Quickest * Time.Delta)
            (last, lastTurn) = (position, Transform.Rotation);
        var velocity = Time.Delta > 0f ? (position - last) / Time.Delta : Vector3.Zero;
        var turning = Time.Delta > 0f ? TimedPose.TurningBetween(lastTurn, Transform.Rotation, Time.Delta) : Vector3.Zero;
        (last, lastTurn) = (position, Transform.Rotation);
        untilNext -= Time.UnscaledDelta;
        if (untilNext > 0f || Identity.Client is { KnowsServersTime: false })
            return;
        untilNext = MathF.Max(untilNext + Interval, 0f);
        Send(new(Now, position, Transform.Rotation, velocity, turning));
    }

    void Send(TimedPose pose)
    {
        var message = IsServer ? Identity.Server!.Message : Identity.Client!.Message;
        message.Clear();
        message.Write((byte)MessageKind.Pose);
        message.WriteCompact(Identity.NetId);
        message.Write(Place);
        pose.Write(message);
        if (IsServer)
            Identity.Server!.SendLooseToOthers(Identity, message);
        else
            Identity.Client!.SendLoose(message);
    }

    /// <summary>Its sender may tell anything. What can't be is passed over or cut; his line stays open, as he may mean no harm.</summary>
    internal void Take(TimedPose pose)
    {
        if (IsSimulatedHere || !pose.IsWithin(FarthestPlace))
            return;
        pose = pose.SlowedTo(Quickest, QuickestTurn);
        if (IsServer)
            pose = pose with { Time = Math.Min(pose.Time, Time.ExactNow + MostAhead) };
        track.Add(pose, HeardAt = Time.ExactNow);
        if (IsServer)
            Send(pose);
    }
}
