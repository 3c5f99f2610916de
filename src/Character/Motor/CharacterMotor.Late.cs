using System.Numerics;

namespace ZarnCharacter;

public sealed partial class CharacterMotor
{
    /// <summary>
    /// Seconds after a sprint during which the character still turns at <see cref="TurnSettings.SprintingRotationSpeed"/>.
    /// </summary>
    const float SprintAnimationOffDelay = 0.2f;

    [Runtime]
    float sprintAnimationOff;

    /// <summary>Updates the character once per frame. The order of the steps matters.</summary>
    protected override void OnLateFrame()
    {
        if (!started || isGetInCar)
            return;
        Freeze();
        Register(IsAlive);
        if (isPlayer && IsAlive)
            Characters.UpdateMainPlayer(this);
        if (!IsControlledHere)
            ShowRemote();
        else
        {
            CountDown();
            if (IsAlive)
            {
                DecideAim();
                DecideCrouch();
                ChangeWeapon();
                UpdateReload();
                UpdateTool();
                UpdateFiring();
                UpdateGrenade();
                UpdateMelee();
                UpdateClimb();
                UpdateCover();
                UpdateWalk();
                UpdateJumpAndRoll();
                Turn();
            }
            else
                ResetDead();
            SendState();
        }
        UpdateCapsule();
        UpdateAnimator();
        NotifyZoom();
        ResetInputs();
        watcher.Alive()?.UpdateForCharacterMotor();
    }

    void CountDown()
    {
        var delta = Time.Delta;
        hitWait -= delta;
        sprintAnimationOff -= delta;
        postPumpDelay -= delta;
        postFireAimWait -= delta;
        directionChangeDelay -= delta;
        if (customAction.Advance())
            OnFinishCustomAction();
        var recoil = ActiveGun?.Recoil;
        var change = wantsBloom ? delta / (recoil?.BloomTime ?? 1f) : -delta / (recoil?.BloomRecoveryTime ?? 0.5f);
        bloom = Math.Clamp(bloom + change, 0f, 1f);
        wantsBloom = false;
    }

    /// <summary>
    /// Holds the character in place until the world has started. Otherwise, it would fall through ground that isn't loaded yet.
    /// </summary>
    void Freeze()
    {
        if (!IsControlledHere)
            return;
        if (!Characters.IsWorldStarted && !body.IsKinematic)
        {
            body.IsKinematic = true;
            isFrozen = true;
        }
        else if (Characters.IsWorldStarted && isFrozen)
        {
            body.IsKinematic = false;
            isFrozen = false;
        }
    }

    [Runtime]
    bool isFrozen;

    /// <summary>Stops a dead character's movement, aiming, and throwing.</summary>
    void ResetDead()
    {
        inputs = default;
        currentMovement = default;
        wantedVelocity = default;
        isThrowing = false;
        hasTakenGrenade = false;
        aimTarget = bodyTarget = headTarget = Transform.Position + Transform.Forward * FarAhead;
    }
}
