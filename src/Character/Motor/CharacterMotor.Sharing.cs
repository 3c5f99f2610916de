using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Synchronization over the network: what the owner sends, and how other machines show the character.</remarks>
public sealed partial class CharacterMotor
{
    /// <summary>Time between two updates of the aim target, in seconds.</summary>
    const float TellInterval = 0.05f;

    /// <summary>Distance, in meters, that the aim target has to move before it is sent again.</summary>
    const float TellDistance = 0.05f;

    /// <summary>Smoothing rate of a remote character's aim.</summary>
    const float RemoteAimRate = 10f;

    /// <summary>
    /// Maximum time, in seconds, that an update waits for the pose of its moment. One that is further ahead is shown at once.
    /// </summary>
    const double LongestWait = 1.0;

    /// <summary>Speed, in m/s, above which the character must have been teleported.</summary>
    const float Fastest = 20f;

    /// <summary>Upward speed, in m/s, above which the character must have jumped. Stairs lift it more slowly.</summary>
    const float JumpRise = 3.9f;

    /// <summary>Seconds for which a jump detected this way is shown.</summary>
    const float JumpBelief = 0.7f;

    /// <summary>Actions that start with an animation trigger.</summary>
    static readonly (SharedDeeds Deed, string Trigger)[] Triggers =
    [
        (SharedDeeds.LoadsMagazine, MotionNames.LoadMagazine),
        (SharedDeeds.LoadsBullet, MotionNames.LoadBullet),
        (SharedDeeds.Pumps, MotionNames.Pump),
        (SharedDeeds.Jumps, MotionNames.Jump),
        (SharedDeeds.Rolls, MotionNames.Roll),
        (SharedDeeds.Climbs, MotionNames.Climb),
        (SharedDeeds.Throws, MotionNames.ThrowGrenade),
        (SharedDeeds.Strikes, MotionNames.Hit),
    ];

    /// <summary>Synchronized state.</summary>
    [Runtime]
    SharedFigure shared;

    /// <summary>Last state added to the queue.</summary>
    [Runtime]
    SharedFigure lastNews;

    /// <summary>State that is currently shown.</summary>
    [Runtime]
    SharedFigure seen;

    /// <summary>Updates that wait for the pose of their moment.</summary>
    [Runtime]
    readonly Queue<SharedFigure> news = new(16);

    [Runtime]
    NetworkTransform? pose;

    [Runtime]
    Vector3 seenPlace;

    [Runtime]
    float seenJump;

    [Runtime]
    NetworkRootMotion? relay;

    [Runtime]
    bool hasLookedForRelay;

    [Runtime]
    float untilTold;

    [Runtime]
    SharedDeeds shownDeeds;

    [Runtime]
    int shownWeapon = -1;

    [Synced(IsOwners = true)]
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
        if (IsShared)
            FindRelay()?.TellTrigger(trigger);
    }

    void TellOthers()
    {
        if (!IsShared)
            return;
        FindRelay()?.TellMove(animator);
        untilTold -= Time.UnscaledDelta;
        var now = shared with { Deeds = (int)DeedsNow(), Weapon = PlaceOf(ActiveWeapon) };
        // The aim can wait for the next update, actions can't.
        if (untilTold <= 0f && Vector3.Distance(aimTarget, shared.AimTarget) > TellDistance)
            now = now with { AimTarget = aimTarget };
        if (now == shared)
            return;
        Shared = now with { Moment = FindPose()?.ShownMoment ?? 0.0 };
        untilTold = TellInterval;
    }

    NetworkTransform? FindPose() => pose ? pose : pose = GetComponent<NetworkTransform>();

    /// <summary>Whether a character controlled elsewhere holds this gun, or is drawing it.</summary>
    internal bool Shows(BaseGun gun) => Weapons.ElementAtOrDefault(shared.Weapon).Gun == gun;

    int PlaceOf(WeaponDescription weapon) => weapon.IsNull ? -1 : Array.FindIndex(Weapons, one => one.IsTheSame(weapon));

    SharedDeeds DeedsNow()
    {
        var deeds = SharedDeeds.None;
        Add(IsCrouching, SharedDeeds.Crouches);
        Add(idleToAim > 0.5f, SharedDeeds.Aims);
        Add(MagazineLoad.IsUnderWay, SharedDeeds.LoadsMagazine);
        Add(BulletLoad.IsUnderWay, SharedDeeds.LoadsBullet);
        Add(Pumping.IsUnderWay, SharedDeeds.Pumps);
        Add(isJumping, SharedDeeds.Jumps);
        Add(IsRolling, SharedDeeds.Rolls);
        Add(IsClimbing, SharedDeeds.Climbs);
        Add(isVaulting, SharedDeeds.Vaults);
        Add(!IsGrounded, SharedDeeds.IsInAir);
        Add(cover.In, SharedDeeds.Hides);
        Add(cover.IsTall, SharedDeeds.HidesTall);
        Add(cover.IsStandingLeft, SharedDeeds.HidesLeft);
        Add(Throwing.IsUnderWay, SharedDeeds.Throws);
        Add(hasTakenGrenade, SharedDeeds.HasGrenade);
        Add(IsStriking, SharedDeeds.Strikes);
        return deeds;

        void Add(bool isOn, SharedDeeds deed)
        {
            if (isOn)
                deeds |= deed;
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
        TakeNews();
        var going = SeenVelocity();
        planarVelocity = going with { Y = 0f };
        Util.Lerp(ref aimTarget, seen.AimTarget, RemoteAimRate);
        headTarget = aimTarget;
        var deeds = (SharedDeeds)seen.Deeds | SeenDeeds(going.Y);
        IsCrouching = Has(SharedDeeds.Crouches);
        IsGrounded = !Has(SharedDeeds.IsInAir) || HasSeenLanding(going.Y);
        isAimWished = Has(SharedDeeds.Aims);
        isVaulting = Has(SharedDeeds.Vaults);
        hasTakenGrenade = Has(SharedDeeds.HasGrenade);
        coverAim.Step = isAimWished ? CoverAimStep.aiming : CoverAimStep.none;
        idleToAim = Math.Clamp(idleToAim + (isAimWished ? Time.Delta : -Time.Delta) / ArmSeconds, 0f, 1f);
        animator.SetBool(MotionNames.IsVault, isVaulting);
        var turned = Util.HorizontalAngle(Transform.Forward);
        turningSpeed = Time.Delta > 0f ? Util.AngleBetween(heading, turned) / Time.Delta : 0f;
        heading = turned;
        if (Has(SharedDeeds.Climbs) && (shownDeeds & SharedDeeds.Climbs) == 0 && FindClimbable(heading) is { } wall)
            animator.SetFloat(MotionNames.ClimbHeight, wall.Top - Transform.Position.Y);
        foreach (var (deed, trigger) in Triggers)
            if (Has(deed) && (shownDeeds & deed) == 0)
                animator.SetTrigger(trigger);
        shownDeeds = deeds;
        if (seen.Weapon != shownWeapon)
            ShowRemoteWeapon();

        bool Has(SharedDeeds deed) => (deeds & deed) != 0;
    }

    /// <summary>
    /// Applies each update together with the pose of its moment. Otherwise, a jump would start and end at the wrong height.
    /// </summary>
    void TakeNews()
    {
        if (shared != lastNews)
            news.Enqueue(lastNews = shared);
        var moment = FindPose()?.ShownMoment ?? double.PositiveInfinity;
        while (news.TryPeek(out var next) && (next.Moment <= moment || next.Moment > moment + LongestWait))
            seen = news.Dequeue();
    }

    /// <summary>Velocity of the displayed movement, which the legs follow. Zero while the character is carried, such as in a car.</summary>
    Vector3 SeenVelocity()
    {
        var way = Transform.Position - seenPlace;
        seenPlace = Transform.Position;
        if (Time.Delta <= 0f)
            return planarVelocity;
        return FindPose() is { IsCarried: true } || way.Length() > Fastest * Time.Delta ? default : way / Time.Delta;
    }

    /// <summary>Detects a jump by the displayed movement: over a slow connection, the update may arrive too late.</summary>
    SharedDeeds SeenDeeds(float rise)
    {
        const SharedDeeds lifted = SharedDeeds.Climbs | SharedDeeds.Vaults | SharedDeeds.Jumps;
        seenJump -= Time.Delta;
        if (rise > JumpRise && IsGrounded && ((SharedDeeds)seen.Deeds & lifted) == 0)
            seenJump = JumpBelief;
        return seenJump > 0f ? SharedDeeds.Jumps | SharedDeeds.IsInAir : SharedDeeds.None;
    }

    bool HasSeenLanding(float rise)
    {
        const float still = 0.5f;
        const float above = 0.2f;
        const float below = 0.06f;
        return MathF.Abs(rise) < still
            && Physics.Raycast(Transform.Position + above * Vector3.UnitY, -Vector3.UnitY, out _, above + below, Carrying);
    }

    void ShowRemoteWeapon()
    {
        shownWeapon = seen.Weapon;
        InputUnequip();
        if (shownWeapon >= 0 && shownWeapon < Weapons.Length)
            HoldAtOnce(Weapon = Weapons[shownWeapon]);
    }
}
