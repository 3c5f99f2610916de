using System.Numerics;

namespace ZarnCharacter;

/// <remarks>State that cameras, the interface, and the AI read.</remarks>
public sealed partial class CharacterMotor
{
    public bool IsInCover => cover.In;
    public bool IsInLowCover => cover.In && !cover.IsTall;

    /// <summary>Whether the character looks out at the left side of its cover.</summary>
    public bool IsStandingLeftInCover => cover.IsStandingLeft;

    public Cover? Cover => cover.Main.Alive();

    /// <summary>True after walking out of a cover: the character then enters the next one only by pushing against it.</summary>
    public bool EntersCoverByWalking => entersByPushing;

    /// <summary>Cover that the character could take now.</summary>
    public Cover? PotentialCover => potentialCover.Alive();

    public bool IsCrouching { get; private set; }
    public bool IsGrounded { get; private set; } = true;
    public bool IsFalling { get; private set; }
    public bool IsJumping => isJumping;
    public bool IsRolling => Rolling.IsUnderWay;
    public bool IsClimbing => Climbing.IsUnderWay;
    public bool IsMoving => currentMovement.IsMoving;
    public bool IsSprinting => currentMovement.IsSprinting;

    /// <summary>Actual movement in this frame, after all restrictions.</summary>
    public CharacterMovement Movement => currentMovement;

    /// <summary>Horizontal velocity, in m/s.</summary>
    public Vector3 Velocity => planarVelocity;

    public Vector3 AimTarget => aimTarget;
    public Vector3 BodyLookTarget => bodyTarget;
    public Vector3 HeadTarget => headTarget;
    public Vector3 HeadForward => Head is { } head ? head.Forward : Transform.Forward;

    /// <summary>Position of the gun's muzzle. Without a gun, the point between the shoulders.</summary>
    public Vector3 GunOrigin => ActiveGun is { } gun ? gun.Origin : AccurateAimOrigin;

    public Vector3 GunDirection => Vector3.Normalize(aimTarget - GunOrigin);

    /// <summary>Point between the shoulders, whatever the pose of the arms.</summary>
    public Vector3 AccurateAimOrigin =>
        Transform.Position
        + Vector3.Transform(Vector3.Lerp(ShoulderSettings.Crouching, ShoulderSettings.Standing, crouchToStand), Transform.Rotation);

    /// <summary>Weapon in the hands.</summary>
    public WeaponDescription EquippedWeapon => equippedWeapon;

    /// <summary>Weapon in the hands, or being drawn.</summary>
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
    public bool IsReloading => Pumping.IsUnderWay || postPumpDelay > 0f || IsLoading;

    /// <summary>Whether the character is loading bullets. A stroke of the pump between two shots doesn't count.</summary>
    public bool IsLoading => BulletLoad.IsUnderWay || MagazineLoad.IsUnderWay;

    public bool IsAiming => isThrowing || coverAim.Step == CoverAimStep.aiming;
    public bool IsZooming => isZooming;
    public bool IsScoping => isScoping;
    public bool IsThrowingGrenade => isThrowing;
    public bool HasGrenadeInHand => hasTakenGrenade;
    public bool IsPerformingCustomAction { get; private set; }

    /// <summary>Current spread of the shots: 0 is the gun's minimum, 1 its maximum.</summary>
    public float Bloom => MathF.Min(bloom * BloomMultiplier, 1f);

    /// <summary>In meters.</summary>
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
