using System.Numerics;

namespace ZarnCharacter;

/// <summary>Arms up, and out of the cover; and down again.</summary>
public sealed partial class CharacterMotor
{
    enum CoverAimStep
    {
        none,
        enter,
        aiming,
    }

    /// <summary>How far it has got with looking out.</summary>
    record struct CoverAimState(CoverAimStep Step, float Angle);

    /// <summary>Seconds that arms take up, and that the pose outlasts a shot.</summary>
    const float ArmSeconds = 0.1f,
        AfterShot = 0.15f;

    /// <summary>Behind a cover it stays out for longer, or it would duck between two shots.</summary>
    const float AfterShotInCover = 0.45f;

    /// <summary>Metres before the shoulders where a wall is in the way of the arms.</summary>
    const float ArmRoom = 0.45f;

    /// <summary>It has risen, or stands beside the corner: metres to go.</summary>
    const float IsOut = 0.12f;

    [Runtime]
    CoverAimState coverAim;

    [Runtime]
    bool isAimWished,
        isZooming,
        isScoping,
        isWeaponBlocked,
        wantsBloom;

    [Runtime]
    float postFireAimWait,
        aimSeconds,
        bloom;

    /// <summary>0 arms at ease, 1 aiming.</summary>
    [Runtime]
    float idleToAim;

    /// <summary>Has left the shelter of its cover to aim, or is about to.</summary>
    bool IsAimingOut => cover.In && coverAim.Step != CoverAimStep.none;

    /// <summary>Keeps the arms up after a shot.</summary>
    public void KeepAiming() => postFireAimWait = cover.In ? AfterShotInCover : AfterShot;

    public void InputBloom() => wantsBloom = true;

    /// <summary>It can aim as far as its hands and feet are concerned.</summary>
    bool IsInAimableState =>
        !Weapon.IsNull
        && IsEquipped
        && (
            WeaponEquipState == WeaponEquipState.equipped
            || WeaponEquipState == WeaponEquipState.unequipped && equippedWeapon.IsTheSame(Weapon)
        )
        && AreArmsFree;

    bool AreArmsFree =>
        !hasTakenGrenade
        && !isThrowing
        && !internalIsGrenadeAnimation
        && !IsClimbing
        && !IsFalling
        && !isJumpIntended
        && !isJumping
        && !isRollIntended
        && !IsRolling
        && !IsPerformingCustomAction
        && (!isInProcess || process.CanAim);

    void DecideAim()
    {
        isAimWished =
            wishes.Aims
            || wishes.Fires
            || wishes.HoldsArmsUp
            || isThrowing
            || postFireAimWait > 0f
            || shotWaits > 0f
            || wishes.AimsLeavingCover && !cover.In
            || !Weapon.IsNull && Weapon.Aiming == WeaponAiming.always && !cover.In;
        aimSeconds = isAimWished ? aimSeconds + Time.Delta : 0f;
        isWeaponBlocked = isAimWished && (cover.In ? IsBehindWholeWall() : !equippedWeapon.PreventArmLowering && IsWallBeforeArms());

        coverAim.Angle = Util.HorizontalAngle(aimTarget - Transform.Position);
        var canAim = isAimWished && (IsGunReady || UsesAimingTool) && !isWeaponBlocked;
        if (!canAim)
        {
            isSlidingToCover |= IsAimingOut && cover.IsTall; // On his way back he is beside the wall.
            coverAim.Step = CoverAimStep.none;
        }
        else if (coverAim.Step == CoverAimStep.none)
            coverAim.Step = cover.In ? CoverAimStep.enter : CoverAimStep.aiming;
        if (coverAim.Step == CoverAimStep.enter && HasLeftShelter())
            coverAim.Step = CoverAimStep.aiming;

        var armsUp = canAim || isThrowing;
        if (wishes.AimsAtOnce && armsUp && idleToAim < 1f)
        {
            idleToAim = 1f;
            Relay(MotionNames.ImmediateAim);
        }
        idleToAim = Math.Clamp(idleToAim + (armsUp ? Time.Delta : -Time.Delta) / ArmSeconds, 0f, 1f);
    }

    bool IsWallBeforeArms() => Physics.Raycast(AccurateAimOrigin, aimTarget - AccurateAimOrigin, out _, ArmRoom, AIUtil.Geometry);

    /// <summary>A tall cover, and no end to look round within reach.</summary>
    bool IsBehindWholeWall() =>
        cover.IsTall && !cover.Main!.IsBack(Util.HorizontalAngle(aimTarget - Transform.Position)) && LeaningSide() == 0;

    /// <summary>Shots pass the cover from where it is now.</summary>
    bool HasLeftShelter()
    {
        if (!cover.In)
            return true;
        if (cover.Main!.IsBack(coverAim.Angle))
            return true; // Nothing stands between it and what lies behind it.
        if (!cover.IsTall)
            return crouchToStand > 0.8f;
        return LeaningSide() != 0 && ((CoverPlace() - Transform.Position) with { Y = 0f }).Length() < IsOut;
    }

    void TellZoom()
    {
        var aims = coverAim.Step == CoverAimStep.aiming;
        var (zooms, scopes) = (wishes.Zooms && aims, wishes.Scopes && aims);
        if (zooms != isZooming)
        {
            isZooming = zooms;
            foreach (var listener in zoomListeners)
                if (zooms)
                    listener.OnZoom();
                else
                    listener.OnUnzoom();
            (zooms ? Zoomed : Unzoomed).Invoke();
        }
        if (scopes == isScoping)
            return;
        isScoping = scopes;
        foreach (var listener in zoomListeners)
            if (scopes)
                listener.OnScope();
            else
                listener.OnUnscope();
        (scopes ? Scoped : Unscoped).Invoke();
    }
}
