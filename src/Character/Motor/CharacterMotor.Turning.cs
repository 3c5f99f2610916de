using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Turning the body.</remarks>
public sealed partial class CharacterMotor
{
    /// <summary>Seconds of aiming after which a character in a tall cover may turn at once.</summary>
    const float SettledAim = 0.2f;

    /// <summary>In degrees to the right of the world's forward direction.</summary>
    [Runtime]
    float heading;

    /// <summary>In degrees per second, for the animation of the feet.</summary>
    [Runtime]
    float turningSpeed;

    void Turn()
    {
        var before = heading;
        if (inputs.TurnsAtOnce && !IsRolling && !isJumping && !IsClimbing && (!cover.IsTall || aimSeconds > SettledAim) || isInProcess)
            heading = WantedHeading();
        else
            heading += Util.AngleBetween(heading, WantedHeading()) * Math.Clamp(1f - MathF.Exp(-0.6f * TurnSpeed() * Time.Delta), 0f, 1f);
        heading = Util.AngleBetween(0f, heading);
        turningSpeed = Time.Delta > 0f ? Util.AngleBetween(before, heading) / Time.Delta : 0f;
        // Write only a changed rotation: every write counts as a movement.
        if (heading != before)
            Transform.Rotation = Rotations.FromEuler(0f, heading, 0f);
    }

    float WantedHeading()
    {
        if (IsRolling || isRollIntended)
            return rollAngle;
        if (isJumpIntended || isJumping)
            return jumpForward > 0f ? jumpAngle : heading;
        if (IsClimbing)
            return climbAngle;
        if (isThrowing)
            return throwBodyAngle;
        if (inputs.FacesAngle)
            return inputs.FacedAngle;
        if (cover.In && !IsAimingOut)
            return CoverHeading();
        var offset = (isAimRequested ? aimTarget : bodyTarget) - Transform.Position;
        return offset.X * offset.X + offset.Z * offset.Z < 0.01f ? heading : Util.HorizontalAngle(offset);
    }

    float TurnSpeed()
    {
        if (IsRolling || isRollIntended)
            return RollSettings.RotationSpeed;
        if (isJumping || isJumpIntended || !IsGrounded || IsClimbing)
            return JumpSettings.RotationSpeed;
        if (IsStriking && usesMeleeRootMotion)
            return TurnSettings.MeleeAttackRotationSpeed;
        if (isThrowing && Throwing.IsUnderWay)
            return TurnSettings.GrenadeRotationSpeed;
        if (inputs.TurnsSmoothly)
            return TurnSettings.StandingRotationSpeed;
        if (cover.In)
            return cover.IsTall ? CoverSettings.TallRotationSpeed : CoverSettings.LowRotationSpeed;
        if (currentMovement.IsMoving && sprintAnimationOff > 0f)
            return TurnSettings.SprintingRotationSpeed;
        if (equippedWeapon.HasMelee && ActiveGun is null)
            return TurnSettings.MeleeIdleRotationSpeed;
        return !equippedWeapon.IsNull || currentMovement.Magnitude > 0.5f
            ? TurnSettings.RunningRotationSpeed
            : TurnSettings.StandingRotationSpeed;
    }

    /// <summary>Faces this direction for one frame, regardless of the targets.</summary>
    public void InputFaceAngle(float angle) => (inputs.FacesAngle, inputs.FacedAngle) = (true, angle);
}
