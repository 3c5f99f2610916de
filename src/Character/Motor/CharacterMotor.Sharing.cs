using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Synchronization over the network: what the owner sends, and how other machines show the character.</remarks>
public sealed partial class CharacterMotor
{
    /// <summary>Minimum time between two updates of the aim target, in seconds.</summary>
    const float SendInterval = 0.05f;

    /// <summary>Distance, in meters, that the aim target has to move before it is sent again.</summary>
    const float MinAimChange = 0.05f;

    /// <summary>Smoothing rate of a remote character's aim.</summary>
    const float RemoteAimRate = 10f;

    /// <summary>
    /// An update waits until the displayed pose reaches its <see cref="SharedFigure.Moment"/>. If that is more than this many seconds
    /// ahead, the update is applied at once.
    /// </summary>
    const double MaxUpdateDelay = 1.0;

    /// <summary>Speed, in m/s, above which the character must have been teleported.</summary>
    const float MaxSpeed = 20f;

    /// <summary>Upward speed, in m/s, above which the character must have jumped. Stairs lift it more slowly.</summary>
    const float MinJumpSpeed = 3.9f;

    /// <summary>Time for which a jump that was detected by its upward speed is shown, in seconds.</summary>
    const float DetectedJumpSeconds = 0.7f;

    /// <summary>Actions that start with an animation trigger.</summary>
    static readonly (SharedActions Action, string Trigger)[] Triggers =
    [
        (SharedActions.LoadsMagazine, MotionNames.LoadMagazine),
        (SharedActions.LoadsBullet, MotionNames.LoadBullet),
        (SharedActions.Pumps, MotionNames.Pump),
        (SharedActions.Jumps, MotionNames.Jump),
        (SharedActions.Rolls, MotionNames.Roll),
        (SharedActions.Climbs, MotionNames.Climb),
        (SharedActions.Throws, MotionNames.ThrowGrenade),
        (SharedActions.Strikes, MotionNames.Hit),
    ];

    /// <summary>Synchronized state.</summary>
    [Runtime]
    SharedFigure shared;

    /// <summary>Last state added to the queue.</summary>
    [Runtime]
    SharedFigure lastQueued;

    /// <summary>State that is currently shown.</summary>
    [Runtime]
    SharedFigure shown;

    /// <summary>Updates whose <see cref="SharedFigure.Moment"/> the displayed pose hasn't reached yet.</summary>
    [Runtime]
    readonly Queue<SharedFigure> updates = new(16);

    [Runtime]
    NetworkTransform? pose;

    [Runtime]
    Vector3 shownPosition;

    [Runtime]
    float detectedJumpTimer;

    [Runtime]
    NetworkRootMotion? relay;

    [Runtime]
    bool hasLookedForRelay;

    [Runtime]
    float untilSent;

    [Runtime]
    SharedActions shownActions;

    [Runtime]
    int shownWeapon = -1;

    [Synced(IsOwnerWritten = true)]
    public SharedFigure Shared
    {
        get => shared;
        set => Set(ref shared, value, bit: 1);
    }

    NetworkRootMotion? FindRelay()
    {
        if (!hasLookedForRelay)
        {
            relay = GetComponent<NetworkRootMotion>();
            hasLookedForRelay = true;
        }
        return relay.Alive();
    }

    /// <summary>Sets an animation trigger here and on the server.</summary>
    void Relay(string trigger)
    {
        animator.SetTrigger(trigger);
        if (IsNetworked)
            FindRelay()?.SendTrigger(trigger);
    }

    void SendState()
    {
        if (!IsNetworked)
            return;
        FindRelay()?.SendMove(animator);
        untilSent -= Time.UnscaledDelta;
        var now = shared with { Actions = (int)CurrentActions(), Weapon = IndexOf(ActiveWeapon) };
        // The aim can wait for the next update, actions can't.
        if (untilSent <= 0f && Vector3.Distance(aimTarget, shared.AimTarget) > MinAimChange)
            now = now with { AimTarget = aimTarget };
        if (now == shared)
            return;
        Shared = now with { Moment = FindPose()?.ShownMoment ?? 0.0 };
        untilSent = SendInterval;
    }

    NetworkTransform? FindPose() => pose ? pose : pose = GetComponent<NetworkTransform>();

    /// <summary>Whether a character controlled elsewhere holds this gun, or is drawing it.</summary>
    internal bool Shows(BaseGun gun) => Weapons.ElementAtOrDefault(shared.Weapon).Gun == gun;

    int IndexOf(WeaponDescription weapon) => weapon.IsNull ? -1 : Array.FindIndex(Weapons, one => one.IsTheSame(weapon));

    SharedActions CurrentActions()
    {
        var actions = SharedActions.None;
        Add(IsCrouching, SharedActions.Crouches);
        Add(idleToAim > 0.5f, SharedActions.Aims);
        Add(MagazineLoad.IsUnderWay, SharedActions.LoadsMagazine);
        Add(BulletLoad.IsUnderWay, SharedActions.LoadsBullet);
        Add(Pumping.IsUnderWay, SharedActions.Pumps);
        Add(isJumping, SharedActions.Jumps);
        Add(IsRolling, SharedActions.Rolls);
        Add(IsClimbing, SharedActions.Climbs);
        Add(isVaulting, SharedActions.Vaults);
        Add(!IsGrounded, SharedActions.IsInAir);
        Add(cover.In, SharedActions.Hides);
        Add(cover.IsTall, SharedActions.HidesTall);
        Add(cover.IsStandingLeft, SharedActions.HidesLeft);
        Add(Throwing.IsUnderWay, SharedActions.Throws);
        Add(hasTakenGrenade, SharedActions.HasGrenade);
        Add(IsStriking, SharedActions.Strikes);
        return actions;

        void Add(bool isOn, SharedActions action)
        {
            if (isOn)
                actions |= action;
        }
    }

    /// <summary>Shows a character that is controlled on another machine.</summary>
    void ShowRemote()
    {
        if (!body.IsKinematic)
        {
            body.IsKinematic = true;
            isFrozen = true;
        }
        ApplyUpdates();
        var velocity = ShownVelocity();
        planarVelocity = velocity with { Y = 0f };
        Util.Lerp(ref aimTarget, shown.AimTarget, RemoteAimRate);
        headTarget = aimTarget;
        var actions = (SharedActions)shown.Actions | DetectJump(velocity.Y);
        IsCrouching = Has(SharedActions.Crouches);
        IsGrounded = !Has(SharedActions.IsInAir) || HasLanded(velocity.Y);
        isAimRequested = Has(SharedActions.Aims);
        isVaulting = Has(SharedActions.Vaults);
        hasTakenGrenade = Has(SharedActions.HasGrenade);
        coverAim.Step = isAimRequested ? CoverAimStep.aiming : CoverAimStep.none;
        idleToAim = Math.Clamp(idleToAim + (isAimRequested ? Time.Delta : -Time.Delta) / ArmSeconds, 0f, 1f);
        animator.SetBool(MotionNames.IsVault, isVaulting);
        var turned = Util.HorizontalAngle(Transform.Forward);
        turningSpeed = Time.Delta > 0f ? Util.AngleBetween(heading, turned) / Time.Delta : 0f;
        heading = turned;
        if (Has(SharedActions.Climbs) && (shownActions & SharedActions.Climbs) == 0 && FindClimbable(heading) is { } wall)
            animator.SetFloat(MotionNames.ClimbHeight, wall.Top - Transform.Position.Y);
        foreach (var (action, trigger) in Triggers)
            if (Has(action) && (shownActions & action) == 0)
                animator.SetTrigger(trigger);
        shownActions = actions;
        if (shown.Weapon != shownWeapon)
            ShowRemoteWeapon();

        bool Has(SharedActions action) => (actions & action) != 0;
    }

    /// <summary>
    /// Applies each update when the displayed pose reaches its <see cref="SharedFigure.Moment"/>. Otherwise, a jump would start and end at
    /// the wrong height.
    /// </summary>
    void ApplyUpdates()
    {
        if (shared != lastQueued)
            updates.Enqueue(lastQueued = shared);
        var moment = FindPose()?.ShownMoment ?? double.PositiveInfinity;
        while (updates.TryPeek(out var next) && (next.Moment <= moment || next.Moment > moment + MaxUpdateDelay))
            shown = updates.Dequeue();
    }

    /// <summary>Velocity of the displayed movement, which the legs follow. Zero while the character is carried, such as in a car.</summary>
    Vector3 ShownVelocity()
    {
        var offset = Transform.Position - shownPosition;
        shownPosition = Transform.Position;
        if (Time.Delta <= 0f)
            return planarVelocity;
        return FindPose() is { IsCarried: true } || offset.Length() > MaxSpeed * Time.Delta ? default : offset / Time.Delta;
    }

    /// <summary>
    /// Detects a jump from the displayed movement, because over a slow connection, the update that reports it may arrive too late.
    /// </summary>
    SharedActions DetectJump(float rise)
    {
        const SharedActions lifted = SharedActions.Climbs | SharedActions.Vaults | SharedActions.Jumps;
        detectedJumpTimer -= Time.Delta;
        if (rise > MinJumpSpeed && IsGrounded && ((SharedActions)shown.Actions & lifted) == 0)
            detectedJumpTimer = DetectedJumpSeconds;
        return detectedJumpTimer > 0f ? SharedActions.Jumps | SharedActions.IsInAir : SharedActions.None;
    }

    bool HasLanded(float rise)
    {
        const float still = 0.5f;
        const float above = 0.2f;
        const float below = 0.06f;
        return MathF.Abs(rise) < still
            && Physics.Raycast(Transform.Position + above * Vector3.UnitY, -Vector3.UnitY, out _, above + below, Carrying);
    }

    void ShowRemoteWeapon()
    {
        shownWeapon = shown.Weapon;
        InputUnequip();
        if (shownWeapon >= 0 && shownWeapon < Weapons.Length)
            HoldAtOnce(Weapon = Weapons[shownWeapon]);
    }
}
