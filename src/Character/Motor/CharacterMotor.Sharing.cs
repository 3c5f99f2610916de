using System.Numerics;

namespace ZarnCharacter;

/// <summary>What others see of a figure that is driven here, and the other way round.</summary>
public sealed partial class CharacterMotor
{
    /// <summary>Seconds between two messages, and the metres that a target moves before it is told.</summary>
    const float TellInterval = 0.05f, TellDistance = 0.05f;
    /// <summary>How soon a remote figure looks where its driver looks.</summary>
    const float RemoteAimRate = 10f;

    /// <summary>Deeds that begin with a trigger of the same motion.</summary>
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

    [Runtime] SharedFigure shared;
    [Runtime] NetworkRootMotion? relay;
    [Runtime] bool hasLookedForRelay;
    [Runtime] float untilTold;
    [Runtime] SharedDeeds shownDeeds;
    [Runtime] int shownWeapon = -1;

    [Synced(IsOwners = true)]
    public SharedFigure Shared { get => shared; set => Set(ref shared, value, bit: 1); }

    NetworkRootMotion? FindRelay()
    {
        if (!hasLookedForRelay) (relay, hasLookedForRelay) = (GetComponent<NetworkRootMotion>(), true);
        return relay.Alive();
    }

    /// <summary>Here and on the server.</summary>
    void Relay(string trigger)
    {
        animator.SetTrigger(trigger);
        if (IsShared) FindRelay()?.TellTrigger(trigger);
    }

    void TellOthers()
    {
        if (!IsShared) return;
        FindRelay()?.TellMove(animator);
        untilTold -= Time.UnscaledDelta;
        if (untilTold > 0f) return;
        untilTold = TellInterval;
        var target = Vector3.Distance(aimTarget, shared.AimTarget) > TellDistance ? aimTarget : shared.AimTarget;
        Shared = new(target, (int)DeedsNow(), PlaceOf(ActiveWeapon));
    }

    /// <summary>It is in the hands of a figure that is driven elsewhere, or on its way there.</summary>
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
            if (isOn) deeds |= deed;
        }
    }

    /// <summary>A figure that is driven elsewhere: only its looks are worked out here.</summary>
    void ShowRemote()
    {
        if (!body.IsKinematic) (body.IsKinematic, isFrozen) = (true, true);
        Util.Lerp(ref aimTarget, shared.AimTarget, RemoteAimRate);
        headTarget = aimTarget;
        var deeds = (SharedDeeds)shared.Deeds;
        IsCrouching = Has(SharedDeeds.Crouches);
        IsGrounded = !Has(SharedDeeds.IsInAir);
        isAimWished = Has(SharedDeeds.Aims);
        isVaulting = Has(SharedDeeds.Vaults);
        hasTakenGrenade = Has(SharedDeeds.HasGrenade);
        coverAim.Step = isAimWished ? CoverAimStep.aiming : CoverAimStep.none;
        idleToAim = Math.Clamp(idleToAim + (isAimWished ? Time.Delta : -Time.Delta) / ArmSeconds, 0f, 1f);
        animator.SetBool(MotionNames.IsVault, isVaulting);
        var turned = Util.HorizontalAngle(Transform.Forward);
        (turningSpeed, heading) = (Time.Delta > 0f ? Util.AngleBetween(heading, turned) / Time.Delta : 0f, turned);
        foreach (var (deed, trigger) in Triggers)
            if (Has(deed) && (shownDeeds & deed) == 0) animator.SetTrigger(trigger);
        shownDeeds = deeds;
        if (shared.Weapon != shownWeapon) ShowRemoteWeapon();

        bool Has(SharedDeeds deed) => (deeds & deed) != 0;
    }

    void ShowRemoteWeapon()
    {
        shownWeapon = shared.Weapon;
        InputUnequip();
        if (shownWeapon >= 0 && shownWeapon < Weapons.Length) HoldAtOnce(Weapon = Weapons[shownWeapon]);
    }
}
