namespace ZarnCharacter;

/// <summary>
/// Synchronizes the pace and the weapon type of a character. The direction of the legs isn't applied, because the motor derives it from the
/// displayed movement.
/// </summary>
[CallOrder(1001)] // After the pose from the network has been applied.
public sealed class NetworkRootMotion : NetworkComponent
{
    /// <summary>Minimum time between two messages, in seconds.</summary>
    const float Interval = 0.05f;

    /// <summary>Smoothing rate of received values.</summary>
    const float FollowRate = 14f;

    /// <summary>Change of a value below which no message is sent.</summary>
    const float MinChange = 0.02f;

    [Runtime]
    Animator? animator;

    [Runtime]
    FigureMove lastSent;

    [Runtime]
    FigureMove received;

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

    /// <summary>Called once per frame by the motor of a character that is controlled here.</summary>
    internal void SendMove(Animator animator)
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
        if (IsNearly(now, lastSent))
            return;
        lastSent = now;
        untilNext = Interval;
        if (IsServer)
            RpcSetMove(now);
        else
            CmdSetMove(now);
    }

    /// <summary>
    /// Whether no value has changed enough for a message. A change to zero always counts: a character that stops must be seen to stand.
    /// </summary>
    static bool IsNearly(FigureMove now, FigureMove lastSent) =>
        now.GunType == lastSent.GunType
        && now.MeleeType == lastSent.MeleeType
        && IsNear(now.Speed, lastSent.Speed)
        && IsNear(now.MovementSpeed, lastSent.MovementSpeed)
        && IsNear(now.MovementX, lastSent.MovementX)
        && IsNear(now.MovementZ, lastSent.MovementZ);

    static bool IsNear(float now, float lastSent) => MathF.Abs(now - lastSent) < MinChange && (now != 0f || lastSent == 0f);

    internal void SendTrigger(string trigger)
    {
        if (IsClient && !IsServer)
            CmdSetTrigger(trigger);
    }

    [Command]
    public void CmdSetMove(FigureMove move)
    {
        if (ToServer(move))
            return;
        received = move;
        hasReceived = true;
        RpcSetMove(move);
    }

    [ClientCall]
    public void RpcSetMove(FigureMove move)
    {
        if (ToClients(move))
            return;
        if (!IsSimulatedHere)
        {
            received = move;
            hasReceived = true;
        }
    }

    /// <summary>Accepts only the triggers that the motor relays.</summary>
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
