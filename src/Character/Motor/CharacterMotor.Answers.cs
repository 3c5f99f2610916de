using System.Numerics;

namespace ZarnCharacter;

/// <summary>What cameras, the interface and those who think ask.</summary>
public sealed partial class CharacterMotor
{
    public bool IsInCover => cover.In;
    public bool IsInLowCover => cover.In && !cover.IsTall;

    /// <summary>Looks out at the left end of a cover.</summary>
    public bool IsStandingLeftInCover => cover.IsStandingLeft;
    public Cover? Cover => cover.Main.Alive();

    /// <summary>It has just left a cover: a wish takes it into the next only while it pushes against that one.</summary>
    public bool EntersCoverByWalking => isWalkingIn;

    /// <summary>The one that would be taken now.</summary>
    public Cover? PotentialCover => potentialCover.Alive();
    public bool IsCrouching { get; private set; }
    public bool IsGrounded { get; private set; } = true;
    public bool IsFalling { get; private set; }
    public bool IsJumping => isJumping;
    public bool IsRolling => Rolling.IsUnderWay;
    public bool IsClimbing => Climbing.IsUnderWay;
    public bool IsMoving => currentMovement.IsMoving;
    public bool IsSprinting => currentMovement.IsSprinting;

    /// <summary>As it goes in this frame, after everything that holds it back.</summary>
    public CharacterMovement Movement => currentMovement;

    /// <summary>m/s over the ground.</summary>
    public Vector3 Velocity => planarVelocity;

    public Vector3 AimTarget => aimTarget;
    public Vector3 BodyLookTarget => bodyTarget;
    public Vector3 HeadTarget => headTarget;
    public Vector3 HeadForward => Head is { } head ? head.Forward : Transform.Forward;

    /// <summary>The muzzle, or between the shoulders without a gun.</summary>
    public Vector3 GunOrigin => ActiveGun is { } gun ? gun.Origin : AccurateAimOrigin;
    public Vector3 GunDirection => Vector3.Normalize(aimTarget - GunOrigin);

    /// <summary>Between the shoulders, wherever the arms are.</summary>
    public Vector3 AccurateAimOrigin =>
        Transform.Position
        + Vector3.Transform(Vector3.Lerp(ShoulderSettings.Crouching, ShoulderSettings.Standing, crouchToStand), Transform.Rotation);

    /// <summary>In the hands.</summary>
    public WeaponDescription EquippedWeapon => equippedWeapon;

    /// <summary>In the hands, or on its way there.</summary>
    public WeaponDescription ActiveWeapon => WeaponEquipState == WeaponEquipState.equipping ? equippingWeapon : equippedWeapon;
    public WeaponEquipState WeaponEquipState { get; private set; }
    public bool IsWeaponReady => WeaponEquipState == WeaponEquipState.equipped && !equippedWeapon.IsNull && IsInAimableState;
    public bool IsGunReady =>
        IsInAimableState && !MagazineLoad.IsUnderWay && !Pumping.IsUnderWay && !IsStriking && !isGettingHit && ActiveGun is not null;
    public bool IsMeleeReady =>
        FirstBlow is not null
        && !IsStriking
        && !isGettingHit
        && (IsInAimableState || equippedWeapon.IsNull && WeaponEquipState == WeaponEquipState.unequipped && AreArmsFree);
    public bool IsReloading => Pumping.IsUnderWay || postPumpDelay > 0f || BulletLoad.IsUnderWay || MagazineLoad.IsUnderWay;
    public bool IsAiming => isThrowing || coverAim.Step == CoverAimStep.aiming;
    public bool IsZooming => isZooming;
    public bool IsScoping => isScoping;
    public bool IsThrowingGrenade => isThrowing;
    public bool HasGrenadeInHand => hasTakenGrenade;
    public bool IsPerformingCustomAction { get; private set; }

    /// <summary>How far its shots stray by now, 0..1 of what the gun allows.</summary>
    public float Bloom => MathF.Min(bloom * BloomMultiplier, 1f);

    /// <summary>Metres.</summary>
    public float StandingHeight => defaultHeight;
    public float CurrentHeight => currentHeight;
    public Vector3 Top => Transform.Position + new Vector3(0f, currentHeight, 0f);

    [Runtime]
    Transform? headBone;

    [Runtime]
    Skeleton? headOf;

    internal Transform? Head
    {
        get
        {
            if (!animator || !animator.Avatar)
                return null;
            if (!ReferenceEquals(headOf, animator.Avatar))
                (headOf, headBone) = (animator.Avatar, animator.Avatar.Find("Head"));
            return headBone;
        }
    }
}
