using System.Numerics;

namespace ZarnCharacter;

/// <remarks>
/// Climbing onto a wall, or vaulting over it. The path follows the wall's measured edge, so the body never passes through it.
/// </remarks>
public sealed partial class CharacterMotor
{
    /// <summary>Depth of a wall, in meters, below which it is vaulted instead of climbed.</summary>
    const float MaxVaultDepth = 0.8f;

    /// <summary>Maximum height of a wall to climb onto, in meters.</summary>
    const float MaxClimbHeight = 2.1f;

    /// <summary>Maximum height of a wall to vault over, in meters.</summary>
    const float MaxVaultHeight = 1.35f;

    /// <summary>Progress of the animation, 0 to 1, at which the feet are above the edge.</summary>
    const float EdgeShare = 0.5f;

    /// <summary>Progress of the animation, 0 to 1, at which the character starts to move forward.</summary>
    const float ForwardShare = 0.25f;

    /// <summary>Progress of the animation, 0 to 1, at which the character has arrived. The rest is for standing up.</summary>
    const float ArrivalShare = 0.85f;

    /// <summary>Height of the feet above the edge, in meters.</summary>
    const float Clearance = 0.05f;

    /// <summary>Duration of a climb without an animation, in seconds.</summary>
    const float DefaultSeconds = 0.75f;

    [Runtime]
    internal readonly TimedAction Climbing = new(DefaultSeconds + 1f);

    [Runtime]
    bool isClimbShown;

    [Runtime]
    Vector3 climbFrom;

    [Runtime]
    Vector3 climbTo;

    [Runtime]
    float climbTop;

    [Runtime]
    float climbAngle;

    [Runtime]
    float climbShare;

    [Runtime]
    bool isVaulting;

    bool IsPassingThrough
    {
        get
        {
            var settings = isVaulting ? VaultSettings : ClimbSettings;
            return climbShare >= settings.CollisionOff && climbShare <= settings.CollisionOn;
        }
    }

    /// <summary>
    /// Returns a wall that the character can climb or vault from here: its current cover, or else a wall in the given direction.
    /// </summary>
    /// <param name="angle">Direction in the world, in degrees.</param>
    public Cover? FindClimbable(float angle)
    {
        if (cover.In && CanClimb(cover.Main!))
            return cover.Main;
        var found = Cover.FindClimbable(Transform.Position, angle, capsule.Radius + CoverSettings.ClimbDistance);
        return found && CanClimb(found) ? found : null;
    }

    bool CanClimb(Cover wall) => wall.Top - Transform.Position.Y <= (wall.Depth < MaxVaultDepth ? MaxVaultHeight : MaxClimbHeight);

    public void InputClimbOrVault(Cover wall)
    {
        if (!IsGrounded || IsClimbing || IsRolling || isJumping || IsStriking || equippedWeapon.PreventClimbing || !CanClimb(wall))
            return;
        var position = Transform.Position;
        var vaults = wall.Depth < MaxVaultDepth;
        var beyond = vaults ? wall.Depth + capsule.Radius + 0.2f : MathF.Min(wall.Depth / 2f, capsule.Radius + 0.15f);
        var to = wall.ClosestPointTo(position, capsule.Radius, beyond);
        var from = to with { Y = wall.Top + 0.5f };
        if (!Physics.Raycast(from, -Vector3.UnitY, out var ground, 4f, Carrying))
            return;
        to.Y = ground.Point.Y;
        if (!HasRoomAt(to))
            return;
        if (cover.In)
            LeaveCover();
        climbFrom = position;
        climbTo = to;
        climbTop = wall.Top + Clearance;
        climbAngle = wall.Angle;
        isVaulting = vaults;
        climbShare = 0f;
        isClimbShown = false;
        Climbing.Begin();
        animator.SetBool(MotionNames.IsVault, vaults);
        animator.SetFloat(MotionNames.ClimbHeight, wall.Top - position.Y);
        animator.SetTrigger(MotionNames.Climb);
    }

    bool HasRoomAt(Vector3 feet)
    {
        var (low, high) = (feet + new Vector3(0f, gap + capsule.Radius, 0f), feet + new Vector3(0f, ClimbSettings.CapsuleHeight, 0f));
        return Physics.OverlapCapsule(low, high, capsule.Radius * ProbeShare, room, Carrying) == 0;
    }

    [Runtime]
    readonly Collider?[] room = new Collider?[1];

    public void InputClimbStart()
    {
        Climbing.Show();
        isClimbShown = Climbing.IsShown;
    }

    /// <param name="share">Progress of the animation, 0 to 1.</param>
    public void InputMidClimb(float share) => climbShare = share;

    /// <summary>Called when the animation ends. If it ended early, the body still completes its path.</summary>
    public void InputEndClimb() => isClimbShown = false;

    void UpdateClimb()
    {
        if (!IsClimbing)
            return;
        var ends = Climbing.Advance();
        if (!isClimbShown)
            climbShare += Time.Delta / DefaultSeconds;
        if (climbShare < 1f && !ends)
            return;
        Climbing.End();
        climbShare = 1f;
        noGroundSeconds = 0f;
        IsGrounded = true;
        planarVelocity = Util.HorizontalVector(climbAngle) * Pace.Walk;
        body.Velocity = planarVelocity;
        PassThroughAll(false);
    }

    /// <summary>Position on the path: up along the wall, over its edge, then down to the target.</summary>
    Vector3 ClimbPosition()
    {
        var position = Vector3.Lerp(climbFrom, climbTo, Smooth((climbShare - ForwardShare) / (ArrivalShare - ForwardShare)));
        var rise = Smooth(climbShare / EdgeShare);
        position.Y =
            climbShare < EdgeShare
                ? climbFrom.Y + (climbTop - climbFrom.Y) * rise
                : climbTop + (climbTo.Y - climbTop) * Smooth((climbShare - EdgeShare) / (ArrivalShare - EdgeShare));
        return position;

        static float Smooth(float share) => Math.Clamp(share, 0f, 1f) is var t ? t * t * (3f - 2f * t) : 0f;
    }
}
