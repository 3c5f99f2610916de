using System.Numerics;

namespace ZarnCharacter;

public abstract partial class BaseGun
{
    [Runtime]
    bool isGoingToFire,
        isFiringOnNextUpdate,
        isAllowed,
        wasFiring,
        hasFired,
        hasUpdated;

    [Runtime]
    bool hasFireCondition,
        isIgnoringSelf = true;

    [Runtime]
    int fireConditionSide;

    [Runtime]
    float fireWait,
        additionalError,
        errorMultiplier = 1f;

    /// <summary>A bullet left it in this frame.</summary>
    [Runtime]
    public bool HasJustFired { get; private set; }

    /// <summary>It clicked in this frame.</summary>
    [Runtime]
    public bool HasJustClicked { get; private set; }
    public bool IsAllowed => isAllowed;

    /// <summary>Its last shot is long enough ago for the next one.</summary>
    public bool IsDue => fireWait < Time.Delta;

    // ---- Wishes ----

    /// <summary>In this frame, or not at all.</summary>
    public void TryFireNow() => isFiringOnNextUpdate = true;

    /// <summary>As soon as it can.</summary>
    public void FireWhenReady() => isGoingToFire = true;

    public void CancelFire() => isGoingToFire = isFiringOnNextUpdate = false;

    public void Allow(bool isAllowed) => this.isAllowed = isAllowed;

    /// <summary>Holds fire while somebody of this side is the first in its way.</summary>
    public void SetFireCondition(int side) => (hasFireCondition, fireConditionSide) = (true, side);

    public void CancelFireCondition() => hasFireCondition = false;

    public void IgnoreSelf(bool isIgnoring) => isIgnoringSelf = isIgnoring;

    public void AddErrorThisFrame(float degrees) => additionalError += degrees;

    public void SetBaseErrorMultiplierThisFrame(float multiplier) => errorMultiplier = multiplier;

    protected override void OnLateFrame()
    {
        if (!hasUpdated)
            Frame();
        hasUpdated = false;
    }

    /// <summary>Now, in place of its own turn in this frame.</summary>
    public void UpdateManually()
    {
        Frame();
        hasUpdated = true;
    }

    void Frame()
    {
        (HasJustFired, HasJustClicked, isAllowed) = (false, false, true);
        fireWait -= Time.Delta;
        var isFiring = isFiringOnNextUpdate || isGoingToFire;
        TellFiring(isFiring);
        if (isFiring && fireWait < 0f && !IsFriendInWay())
            FireVolley();
        isFiringOnNextUpdate = false;
        AdjustLaser();
        (additionalError, errorMultiplier, hasCustomRay) = (0f, 1f, false);
    }

    void TellFiring(bool isFiring)
    {
        if (Character && isFiring)
            Character.InputBloom();
        if (isFiring == wasFiring)
            return;
        wasFiring = isFiring;
        if (isFiring)
        {
            Character.Alive()?.NotifyStartGunFire();
            FireStarted.Invoke();
        }
        else
        {
            Character.Alive()?.NotifyStopGunFire();
            FireStopped.Invoke();
        }
    }

    void FireVolley()
    {
        (hasFired, isGoingToFire) = (false, false);
        for (var i = 0; i < BulletsPerShot && LoadedBulletsLeft >= 1; i++)
            FireForAll();
        if (hasFired)
        {
            HasJustFired = true;
            if (ConsumeSingleBulletPerShot)
                Consume();
            foreach (var listener in listeners)
                listener.OnFire(0f);
            Fired.Invoke();
            if (Character)
            {
                if (PumpAfterFire)
                    Character.InputPump(PumpDelay);
                Character.OnRecoil(Recoil);
            }
        }
        else
        {
            HasJustClicked = true;
            foreach (var listener in listeners)
                listener.OnEmptyFire();
            EmptyFire.Invoke();
        }
        // What a long frame took too long doesn't slow the gun down.
        fireWait = 1f / Rate + MathF.Max(fireWait, -Time.Delta);
    }

    /// <summary>Seconds between a shot and the hand that pumps.</summary>
    const float PumpDelay = 0.15f;

    void AdjustLaser()
    {
        if (!Laser)
            return;
        var isShown = Character && (LaserOnlyOnZoom ? Character.IsZooming : Character.IsAiming);
        if (Laser.ActiveSelf != isShown)
            Laser.SetActive(isShown);
    }
}
