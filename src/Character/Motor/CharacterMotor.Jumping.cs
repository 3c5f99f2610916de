using System.Numerics;

namespace ZarnCharacter;

/// <summary>Jumps and rolls: it turns first, then it goes.</summary>
public sealed partial class CharacterMotor
{
    /// <summary>Degrees to the way of a jump, and of a roll, at which they begin.</summary>
    const float JumpFacing = 10f,
        RollFacing = 60f;

    /// <summary>Seconds between two jumps, and until the feet have left the ground.</summary>
    const float JumpInterval = 0.3f,
        TakeOff = 0.15f;

    [Runtime]
    internal readonly Deed Jumping = new(0.6f),
        Rolling = new(0.7f);

    [Runtime]
    bool isJumpIntended,
        isJumping,
        isRollIntended;

    [Runtime]
    float jumpAngle,
        jumpForward,
        jumpTimer = 999f,
        nextJumpWait,
        rollAngle;

    [Runtime]
    Vector3 jumpVelocity;

    /// <param name="angle">Degrees of the world.</param>
    /// <param name="forward">0 on the spot, 1 as far as it goes.</param>
    public void InputJump(float angle, float forward)
    {
        if (!IsGrounded || cover.In || IsClimbing || isJumping || isJumpIntended || IsRolling || nextJumpWait > 0f)
            return;
        (isJumpIntended, jumpAngle, jumpForward) = (true, angle, forward);
    }

    /// <summary>The motion of the jump is over.</summary>
    public void InputEndJump() => Jumping.End();

    public void InputRoll(float angle)
    {
        if (IsRolling || isRollIntended || IsPerformingCustomAction || IsStriking || isGettingHit || equippedWeapon.IsHeavy)
            return;
        (isRollIntended, rollAngle) = (true, angle);
    }

    public void InputEndRoll()
    {
        var wasRolling = IsRolling;
        isRollIntended = false;
        Rolling.End();
        if (wasRolling && cover.In && !potentialCover)
            LeaveCover();
    }

    void UpdateJumpAndRoll()
    {
        jumpTimer = MathF.Min(jumpTimer + Time.Delta, 999f);
        nextJumpWait -= Time.Delta;
        if (Jumping.Advance())
            InputEndJump();
        if (Rolling.Advance())
            InputEndRoll();

        isJumpIntended &= IsGrounded && !cover.In;
        if (isJumpIntended && (jumpForward <= 0f || MathF.Abs(Util.AngleBetween(heading, jumpAngle)) <= JumpFacing))
            BeginJump();

        isRollIntended &= !equippedWeapon.IsHeavy;
        if (!isRollIntended || MathF.Abs(Util.AngleBetween(heading, rollAngle)) > RollFacing)
            return;
        isRollIntended = false;
        Rolling.Begin();
        animator.SetTrigger(MotionNames.Roll);
        if (cover.In && !potentialCover)
            LeaveCover();
    }

    void BeginJump()
    {
        (isJumpIntended, isJumping, jumpTimer) = (false, true, 0f);
        Jumping.Begin();
        animator.SetTrigger(MotionNames.Jump);
        animator.SetFloat(MotionNames.JumpSpeed, jumpForward);
        jumpVelocity = Util.HorizontalVector(jumpAngle) * (jumpForward * JumpSettings.Speed);
        (planarVelocity, fallVelocity, ignoreGroundSeconds) = (jumpVelocity, JumpSettings.Strength, TakeOff);
        foreach (var listener in physicsListeners)
            listener.OnJump();
        Jumped.Invoke();
    }

    /// <summary>It falls, or stands again.</summary>
    void EndJump()
    {
        if (!isJumping)
            return;
        (isJumping, nextJumpWait) = (false, JumpInterval);
    }
}
