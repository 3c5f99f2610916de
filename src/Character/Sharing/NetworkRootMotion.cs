namespace ZarnCharacter;

/// <summary>
/// Tells how a figure goes and what it holds, and shows it of one that is driven elsewhere. Which way its legs go its motor sees by itself.
/// </summary>
[CallOrder(1001)] // Behind the pose that came over the network.
public sealed class NetworkRootMotion : NetworkComponent
{
    /// <summary>Seconds between two messages, and how soon legs have followed the last.</summary>
    const float Interval = 0.05f,
        FollowRate = 14f;

    /// <summary>Changes below it aren't worth a message.</summary>
    const float Least = 0.02f;

    [Runtime]
    Animator? animator;

    [Runtime]
    FigureMove told,
        received;

    [Runtime]
    bool hasReceived;

    [Runtime]
    float untilNext;

    protected override void OnCreated()
    {
        animator = GetComponent<Animator>();
        if (animator)
            animator.ApplyRootMotion = false;
    }

    /// <summary>Once a frame, by the motor of who is driven here.</summary>
    internal void TellMove(Animator animator)
    {
        untilNext -= Time.UnscaledDelta;
        if (untilNext > 0f || !IsClient && !IsServer)
            return;
        var now = new FigureMove(
            animator.GetFloat(MotionNames.Speed),
            animator.GetFloat(MotionNames.MovementSpeed),
            animator.GetFloat(MotionNames.MovementX),
            animator.GetFloat(MotionNames.MovementZ),
            animator.GetInteger(MotionNames.GunType),
            animator.GetInteger(MotionNames.MeleeType)
        );
        if (IsNearly(now, told))
            return;
        (told, untilNext) = (now, Interval);
        if (IsServer)
            RpcSetMove(now);
        else
            CmdSetMove(now);
    }

    /// <summary>Whoever stops must be seen to stand: the last small change to nothing is told, too.</summary>
    static bool IsNearly(FigureMove now, FigureMove told) =>
        now.GunType == told.GunType
        && now.MeleeType == told.MeleeType
        && IsNear(now.Speed, told.Speed)
        && IsNear(now.MovementSpeed, told.MovementSpeed)
        && IsNear(now.MovementX, told.MovementX)
        && IsNear(now.MovementZ, told.MovementZ);

    static bool IsNear(float now, float told) => MathF.Abs(now - told) < Least && (now != 0f || told == 0f);

    internal void TellTrigger(string trigger)
    {
        if (IsClient && !IsServer)
            CmdSetTrigger(trigger);
    }

    [Command]
    public void CmdSetMove(FigureMove move)
    {
        if (ToServer(move))
            return;
        (received, hasReceived) = (move, true);
        RpcSetMove(move);
    }

    [ClientCall]
    public void RpcSetMove(FigureMove move)
    {
        if (ToClients(move))
            return;
        if (!IsSimulatedHere)
            (received, hasReceived) = (move, true);
    }

    /// <summary>Only those that the motor relays.</summary>
    [Command]
    public void CmdSetTrigger(string triggerName)
    {
        if (ToServer(triggerName))
            return;
        if (animator && triggerName is (MotionNames.ImmediateAim or MotionNames.ImmediateIdle))
            animator.SetTrigger(triggerName);
    }

    protected override void OnFrame()
    {
        if (!hasReceived || !animator || IsSimulatedHere)
            return;
        Follow(MotionNames.Speed, received.Speed);
        Follow(MotionNames.MovementSpeed, received.MovementSpeed);
        animator.SetInteger(MotionNames.GunType, received.GunType);
        animator.SetInteger(MotionNames.MeleeType, received.MeleeType);
    }

    void Follow(string parameter, float value)
    {
        var now = animator!.GetFloat(parameter);
        animator.SetFloat(parameter, now + (value - now) * Math.Clamp(Time.Delta * FollowRate, 0f, 1f));
    }
}
