namespace ZarnCharacter;

public sealed partial class CharacterMotor
{
    /// <summary>The trigger was held in the last frame, and what it logged and clicked for that press.</summary>
    [Runtime]
    bool wasFiring,
        hasClicked;

    /// <summary>Seconds that a short press behind a cover still counts: it fires as soon as it looks out.</summary>
    [Runtime]
    float shotWaits;
    const float LongestWay = 0.6f;

    [Runtime]
    BaseGun? activeGun;
    BaseGun? ActiveGun => activeGun.Alive();

    /// <summary>Fires, strikes or uses the tool: whatever is in the hand is for.</summary>
    public void InputFire()
    {
        if (isPlayer && !wasFiring)
            Log.Detail("INPUTFire");
        wishes.HoldsTrigger = true;
        if (equippedWeapon.IsNull)
        {
            if (isPlayer && !wasFiring)
                Log.Detail("INPUTFire weapon.IsNull");
            return;
        }
        if (ActiveGun is not null)
            wishes.Fires = true;
        else if (equippedWeapon.HasMelee)
            InputMelee(Transform.Position + Transform.Forward * 1000f);
        else
            InputUseTool(false);
    }

    /// <summary>The same, but holds fire while somebody of this side is in the way.</summary>
    public void InputFireOnCondition(int side)
    {
        InputFire();
        if (ActiveGun is null)
            return;
        (wishes.Aims, wishes.FiresOnCondition, wishes.FriendlySide) = (true, true, side);
    }

    void UpdateFiring()
    {
        Fire();
        wasFiring = wishes.HoldsTrigger;
        hasClicked &= wasFiring;
    }

    void Fire()
    {
        if (ActiveGun is not { } gun)
            return;
        AddErrors(gun);
        shotWaits = cover.In ? shotWaits - Time.Delta : 0f;
        var fires = wishes.Fires || shotWaits > 0f;
        // Between two bullets that it loads a gun can fire what it has.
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
        if (wishes.FiresOnCondition)
            gun.SetFireCondition(wishes.FriendlySide);
        else
            gun.CancelFireCondition();
        gun.CancelFire();
        if (coverAim.Step != CoverAimStep.aiming)
        {
            if (wishes.Fires && cover.In)
                shotWaits = LongestWay;
            return;
        }
        gun.TryFireNow();
        shotWaits = 0f;
    }

    /// <summary>An empty gun clicks once a press, then it is loaded.</summary>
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
            gun.AddErrorThisFrame(
                currentMovement.IsSprinting ? AimSettings.SprintError
                : currentMovement.IsRunning ? AimSettings.RunError
                : AimSettings.WalkError
            );
        if (isZooming)
            gun.SetBaseErrorMultiplierThisFrame(ZoomErrorMultiplier);
    }

    // ---- What the gun tells ----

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
