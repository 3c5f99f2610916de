using System.Numerics;

namespace ZarnCharacter;

/// <summary>Takes the gun out, aims and fires in bursts; behind a cover he rises for each.</summary>
public sealed class AIFire : AIItemBase
{
    /// <summary>Degrees between body and target beyond which he doesn't fire yet.</summary>
    const float Facing = 25f;

    /// <summary>Metres that he keeps off friends when he fires past them, and more for each metre of the way.</summary>
    const float Beside = 0.35f,
        Spread = 0.05f;

    /// <summary>Who was out of sight for so long surprises him anew, seconds.</summary>
    const float Forgotten = 3f;

    /// <summary>Share of his rest behind a cover after which he rises along with a friend, and seconds by which no two do it at once.
    /// </summary>
    const float ShortestRest = 0.4f,
        Stagger = 0.25f;

    /// <summary>Seconds by which one can see a shot coming.</summary>
    const float Warning = 0.35f;

    /// <summary>What he takes out first.</summary>
    public WeaponType AutoFindType = WeaponType.Pistol;

    /// <summary>Arms up for as long as the gun is in his hands.</summary>
    public bool AlwaysAim;

    /// <summary>Seconds between seeing an enemy and the first shot, at least.</summary>
    public float ReactionTime = 0.8f;

    /// <summary>Behind covers friends rise when the first of them does. All are down afterwards: then one can move.</summary>
    public bool FiresWithFriends;
    public BurstSettings Bursts = new();
    public CoverBurstSettings CoverBursts = new();

    [Runtime]
    bool isFiring,
        isAiming,
        wasInCover;

    [Runtime]
    float cycle,
        reaction,
        lastSight = float.NegativeInfinity;

    [Runtime]
    int loadedAtStart,
        spentInBurst;

    /// <summary>He fires as soon as he can.</summary>
    public bool IsFreeToFire => isFiring;

    /// <summary>From just before the first shot of a burst to its last.</summary>
    public bool IsAboutToFire { get; private set; }

    public void ToArm() => EquipWeapon(AutoFindType);

    public void ToDisarm()
    {
        (isFiring, isAiming) = (false, false);
        UnequipWeapon();
    }

    public void ToStartAiming() => isAiming = true;

    public void ToStopAiming() => isAiming = false;

    public void ToCloseFire() => isFiring = false;

    public void ToOpenFire()
    {
        if (!isFiring)
            cycle = 0f;
        isFiring = true;
    }

    /// <summary>A friend rises, or runs to another cover.</summary>
    public void ToFireAlong()
    {
        if (FiresWithFriends && isFiring && wasInCover && cycle > ShortestRest * CoverBursts.Wait)
            cycle = MathF.Max(cycle, CoverBursts.Wait - Between(0f, Stagger));
    }

    public void OnSeeActor(BaseActor actor)
    {
        if (actor.Side == Figure.Side)
            return;
        if (Time.Now - lastSight > Forgotten)
            reaction = ReactionTime;
        lastSight = Time.Now;
    }

    public void OnUnseeActor(BaseActor actor)
    {
        if (actor.Side != Figure.Side)
            lastSight = Time.Now;
    }

    protected override void Think()
    {
        reaction -= Time.Delta;
        IsAboutToFire = false;
        if (Motor is not { } motor || motor.EquippedWeapon.Gun is not { } gun)
            return;
        if (gun.LoadedBulletsLeft <= 0 && !Figure.IsReloading)
            Figure.InputReload();
        var isInCover = motor.IsInCover;
        if (isFiring && !Figure.IsReloading && motor.IsGunReady && isInCover == wasInCover)
            Fire(motor, gun, isInCover);
        else
        {
            cycle = 0f;
            if (!isInCover && (isAiming || AlwaysAim || isFiring))
                motor.InputAim();
        }
        wasInCover = isInCover;
    }

    void Fire(CharacterMotor motor, BaseGun gun, bool isInCover)
    {
        var (intro, outro) = isInCover ? (CoverBursts.IntroDuration, CoverBursts.OutroDuration) : (0f, 0f);
        var bursts = isInCover ? CoverBursts : Bursts;
        if (cycle <= 0f)
            loadedAtStart = gun.LoadedBulletsLeft;
        var wasDown = cycle <= bursts.Wait;
        cycle += Time.Delta;
        if (isInCover && FiresWithFriends && wasDown && cycle > bursts.Wait)
            Message("OnRise");
        var (begin, end) = (bursts.Wait + intro, bursts.Wait + intro + bursts.Duration);
        if (!isInCover || cycle > bursts.Wait)
            motor.InputAim();
        IsAboutToFire = cycle > begin - Warning && cycle < end;
        if (cycle > begin && cycle < end && reaction <= 0f && IsFacingTarget(motor) && !IsFriendNearLine(motor))
            Figure.InputFireAvoidFriendly();
        if (cycle < end + outro)
            return;
        spentInBurst = Math.Max(loadedAtStart - gun.LoadedBulletsLeft, 0);
        cycle = 0f;
        if (gun.LoadedBulletsLeft < Math.Max(spentInBurst, 1))
            Figure.InputReload();
    }

    bool IsFacingTarget(CharacterMotor motor) =>
        MathF.Abs(Util.AngleBetween(Util.HorizontalAngle(Transform.Forward), Util.HorizontalAngle(motor.AimTarget - Transform.Position)))
        < Facing;

    /// <summary>Shots stray: he leaves some room beside friends, too.</summary>
    bool IsFriendNearLine(CharacterMotor motor)
    {
        var way = (motor.AimTarget - Transform.Position) with { Y = 0f };
        var distance = way.Length();
        if (distance < 0.1f)
            return false;
        way /= distance;
        foreach (var other in Actors.Listed)
        {
            if (other.Side != Figure.Side || !other.IsAlive || ReferenceEquals(other, Figure))
                continue;
            var to = (other.Transform.Position - Transform.Position) with { Y = 0f };
            var along = Vector3.Dot(to, way);
            if (along > 0f && along < distance && (to - way * along).Length() < Beside + along * Spread)
                return true;
        }
        return false;
    }
}
