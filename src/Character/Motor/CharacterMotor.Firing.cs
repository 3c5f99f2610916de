using System.Numerics;

namespace ZarnCharacter;

public sealed partial class CharacterMotor
{
    /// <summary>True if the trigger was held in the previous frame.</summary>
    [Runtime]
    bool wasFiring;

    /// <summary>True if the empty gun has already clicked during this press.</summary>
    [Runtime]
    bool hasClicked;

    /// <summary>
    /// Remaining time, in seconds, in which a short press in cover still fires a shot. The character has to lean out first.
    /// </summary>
    [Runtime]
    float pendingShotSeconds;

    /// <summary>Time to lean out of cover for a pending shot, in seconds.</summary>
    const float PendingShotSeconds = 0.6f;

    [Runtime]
    BaseGun? activeGun;
    BaseGun? ActiveGun => activeGun.Alive();

    /// <summary>Uses whatever is in the hands: fires the gun, strikes, or uses the tool.</summary>
    public void InputFire()
    {
        if (isPlayer && !wasFiring)
            Log.Detail("INPUTFire");
        inputs.HoldsTrigger = true;
        if (equippedWeapon.IsNull)
        {
            if (isPlayer && !wasFiring)
                Log.Detail("INPUTFire weapon.IsNull");
            return;
        }
        if (ActiveGun is not null)
            inputs.Fires = true;
        else if (equippedWeapon.HasMelee)
            InputMelee(Transform.Position + Transform.Forward * 1000f);
        else
            InputUseTool(false);
    }

    /// <summary>Like <see cref="InputFire"/>, but holds fire while a member of this side is in the way.</summary>
    public void InputFireOnCondition(int side)
    {
        InputFire();
        if (ActiveGun is null)
            return;
        inputs.Aims = true;
        inputs.FiresOnCondition = true;
        inputs.FriendlySide = side;
    }

    void UpdateFiring()
    {
        Fire();
        wasFiring = inputs.HoldsTrigger;
        hasClicked &= wasFiring;
    }

    void Fire()
    {
        if (ActiveGun is not { } gun)
            return;
        AddErrors(gun);
        if (isPlayer && isAimRequested && !cover.In)
            AimPastEdge(gun);
        pendingShotSeconds = cover.In ? pendingShotSeconds - Time.Delta : 0f;
        var fires = inputs.Fires || pendingShotSeconds > 0f;
        // A reload bullet by bullet can be interrupted to fire what is already loaded.
        if (fires && BulletLoad.IsUnderWay && gun.LoadedBulletsLeft > 0 && gun.CanInterruptBulletLoad)
            InterruptLoad();
        if (!fires || !IsGunReady || BulletLoad.IsUnderWay || isWeaponBlocked || postPumpDelay > 0f || isPumpScheduled)
        {
            gun.CancelFire();
            return;
        }
        if (gun.LoadedBulletsLeft <= 0)
        {
            Click(gun);
            return;
        }
        if (inputs.FiresOnCondition)
            gun.SetFireCondition(inputs.FriendlySide);
        else
            gun.CancelFireCondition();
        gun.CancelFire();
        if (coverAim.Step != CoverAimStep.aiming)
        {
            if (inputs.Fires && cover.In)
                pendingShotSeconds = PendingShotSeconds;
            return;
        }
        gun.TryFireNow();
        pendingShotSeconds = 0f;
    }

    /// <summary>
    /// Fires from the shoulder if only the other half of the body is behind an edge, such as a door frame. Otherwise, the shot would hit
    /// the frame while the crosshair is on an enemy.
    /// </summary>
    void AimPastEdge(BaseGun gun)
    {
        const float onTarget = 0.1f;
        var chest = AccurateAimOrigin;
        if (!AIUtil.IsObstructed(chest, aimTarget, onTarget))
            return;
        var shoulder = HorizontalDirection(Vector3.Cross(Vector3.UnitY, aimTarget - chest)) * capsule.Radius;
        foreach (var from in (ReadOnlySpan<Vector3>)[chest + shoulder, chest - shoulder])
            if (!AIUtil.IsObstructed(from, aimTarget, onTarget))
            {
                gun.SetupRaycastThisFrame(from, aimTarget);
                return;
            }
    }

    /// <summary>Clicks once per press of the trigger, then reloads if the gun does so automatically.</summary>
    void Click(BaseGun gun)
    {
        if (hasClicked || !gun.IsDue)
            return;
        hasClicked = true;
        gun.TryFireNow();
        if (gun.AutoReload)
            reloadsSoon = true;
    }

    void AddErrors(BaseGun gun)
    {
        if (currentMovement.IsMoving)
        {
            float degrees;
            if (currentMovement.IsSprinting)
                degrees = AimSettings.SprintError;
            else
                degrees = currentMovement.IsRunning ? AimSettings.RunError : AimSettings.WalkError;
            gun.AddErrorThisFrame(degrees);
        }
        if (isZooming)
            gun.SetBaseErrorMultiplierThisFrame(ZoomErrorMultiplier);
    }

    // ---- Notifications from the gun ----

    internal void NotifyStartGunFire()
    {
        foreach (var listener in gunListeners)
            listener.OnStartGunFire();
        FireStarted.Invoke();
    }

    internal void NotifyStopGunFire()
    {
        foreach (var listener in gunListeners)
            listener.OnStopGunFire();
        FireStopped.Invoke();
    }

    public void OnEject() => ActiveGun?.NotifyEject();

    public void OnRechamber() => ActiveGun?.NotifyRechamber();
}
