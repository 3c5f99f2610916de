using System.Numerics;

namespace ZarnNetwork;

/// <summary>
/// Moves the object for everybody as it moves where it is simulated: with its owner, or on the server when it has none.
/// While it is carried by another shared object it keeps silent.
/// </summary>
[CallOrder(1000)]
public sealed class NetworkTransform : NetworkComponent
{
    /// <summary>Seconds between two poses.</summary>
    const float Interval = 0.05f;

    [Runtime] readonly PoseTrack track = new();
    [Runtime] float untilNext;
    [Runtime] Vector3 last;

    bool IsCarried => Transform.Parent is { } above && above.GetComponentInParent<NetworkIdentity>(includeInactive: true) is not null;

    /// <summary>Before the late calls: feet and wheels find their ground from there.</summary>
    protected override void OnFrame()
    {
        if (track.IsEmpty || !IsServer && !IsClient || IsSimulatedHere || IsCarried) return;
        var pose = track.Show(Time.UnscaledNow, Time.UnscaledDelta);
        Transform.SetPositionAndRotation(pose.Position, pose.Rotation);
    }

    protected override void OnLateFrame()
    {
        if ((IsServer || IsClient) && IsSimulatedHere && !IsCarried) Tell();
    }

    void Tell()
    {
        var position = Transform.Position;
        var velocity = Time.Delta > 0f ? (position - last) / Time.Delta : Vector3.Zero;
        last = position;
        untilNext -= Time.UnscaledDelta;
        if (untilNext > 0f) return;
        untilNext = MathF.Max(untilNext + Interval, 0f);
        Send(new(Time.UnscaledNow, position, Transform.Rotation, velocity));
    }

    void Send(TimedPose pose)
    {
        var message = IsServer ? Identity.Server!.Message : Identity.Client!.Message;
        message.Clear();
        message.Write((byte)MessageKind.Pose);
        message.WriteCompact(Identity.NetId);
        message.Write(Place);
        pose.Write(message);
        if (IsServer) Identity.Server!.SendLooseToOthers(Identity, message);
        else Identity.Client!.SendLoose(message);
    }

    internal void Take(TimedPose pose)
    {
        if (IsSimulatedHere) return;
        track.Add(pose, Time.UnscaledNow);
        if (IsServer) Send(pose);
    }
}
