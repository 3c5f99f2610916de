using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Direction and speed of movement.</remarks>
public sealed partial class CharacterMotor
{
    enum WalkMode
    {
        none,
        walk,
        run,
        sprint,
    }

    /// <summary>Smoothing rate of the velocity: the character reaches 90% of a wanted speed in about 0.1 s.</summary>
    const float Agility = 11f;

    /// <summary>Distance that the character moves away from a cover it has left, in meters, before it can take the next one.</summary>
    const float AwayFromCover = 0.5f;

    /// <summary>Time, in seconds, after which a character stops moving away from a cover, because something is in the way.</summary>
    const float MaxAwaySeconds = 0.6f;

    /// <summary>In m/s.</summary>
    const float RollSpeed = 5f;

    [Runtime]
    CharacterMovement currentMovement;

    [Runtime]
    WalkMode walkMode;

    /// <summary>Current horizontal velocity, in m/s.</summary>
    [Runtime]
    Vector3 planarVelocity;

    /// <summary>Horizontal velocity to reach, in m/s.</summary>
    [Runtime]
    Vector3 wantedVelocity;

    [Runtime]
    bool isMovingAway;

    [Runtime]
    Vector3 awayDirection;

    [Runtime]
    Vector3 awayFrom;

    [Runtime]
    float awayTimer;

    [Runtime]
    float directionChangeDelay;

    void UpdateWalk()
    {
        currentMovement = movementHold > 0f && !inputs.Movement.IsMoving ? heldMovement : inputs.Movement;
        if (equippedWeapon.IsHeavy)
            currentMovement = currentMovement with { Magnitude = MathF.Min(currentMovement.Magnitude, 0.5f) };
        if (isInProcess)
            currentMovement = default;
        if (isMovingAway)
            MoveAway();
        if (cover.In)
            FollowCover();
        NotifyWalkMode();
        wantedVelocity = WantedVelocity();
    }

    void MoveAway()
    {
        awayTimer -= Time.Delta;
        isMovingAway = !cover.In && awayTimer > 0f && Vector3.Dot(Transform.Position - awayFrom, awayDirection) < AwayFromCover;
        if (!isMovingAway)
            return;
        currentMovement = currentMovement.IsMoving
            ? currentMovement with
            {
                Direction = HorizontalDirection(HorizontalDirection(currentMovement.Direction) + awayDirection),
            }
            : new(awayDirection, 0.5f);
    }

    /// <summary>Leaves the cover in the direction of the push, but always away from the wall.</summary>
    void MoveAwayFromCover(Vector3 push)
    {
        awayDirection = HorizontalDirection(HorizontalDirection(push) - cover.ForwardDirection);
        awayFrom = Transform.Position;
        awayTimer = MaxAwaySeconds;
        isMovingAway = true;
        entersByPushing = true;
        LeaveCover();
    }

    /// <summary>Returns the horizontal direction with length 1, or zero if there is none.</summary>
    static Vector3 HorizontalDirection(Vector3 vector)
    {
        vector.Y = 0f;
        return vector.LengthSquared() > 1e-8f ? Vector3.Normalize(vector) : default;
    }

    void NotifyWalkMode()
    {
        var mode = !currentMovement.IsMoving
            ? WalkMode.none
            : currentMovement.Magnitude switch
            {
                < 0.75f => WalkMode.walk,
                < 1.5f => WalkMode.run,
                _ => WalkMode.sprint,
            };
        if (mode == walkMode)
            return;
        walkMode = mode;
        foreach (var listener in walkListeners)
            switch (mode)
            {
                case WalkMode.none:
                    listener.OnStop();
                    break;
                case WalkMode.walk:
                    listener.OnWalk();
                    break;
                case WalkMode.run:
                    listener.OnRun();
                    break;
                case WalkMode.sprint:
                    listener.OnSprint();
                    break;
            }
    }

    Vector3 WantedVelocity()
    {
        if (IsRolling)
            return Util.HorizontalVector(rollAngle) * RollSpeed;
        if (IsStriking)
            return usesMeleeRootMotion && Time.Delta > 0f ? animator.DeltaPosition / Time.Delta : default;
        if (cover.In)
            return CoverVelocity();
        if (!currentMovement.IsMoving || isJumpIntended && !isJumping)
            return default;
        // Tilting the gamepad's stick only slightly asks for a slow walk.
        var magnitude = currentMovement.Magnitude * MathF.Min(currentMovement.Direction.Length(), 1f);
        return HorizontalDirection(currentMovement.Direction) * (Pace.SpeedOf(magnitude, IsCrouching) * MoveMultiplier * Speed);
    }
}
