using System.Numerics;

namespace ZarnCharacter;

/// <summary>Up onto a wall, or over it. The way leads round the wall's measured edge, so no motion runs through it.</summary>
public sealed partial class CharacterMotor
{
    /// <summary>What is thinner than this is vaulted, metres.</summary>
    const float ThickestVault = 0.8f;

    /// <summary>Metres to the top that can still be climbed.</summary>
    const float HighestClimb = 2.1f,
        HighestVault = 1.35f;

    /// <summary>Share of the motion at which the soles are over the edge, and at which it begins to go ahead.</summary>
    const float OverEdge = 0.5f,
        GoesAhead = 0.25f;

    /// <summary>Share at which it has arrived: the rest is for standing up.</summary>
    const float Arrives = 0.85f;

    /// <summary>Metres over the edge.</summary>
    const float Clearance = 0.05f;

    /// <summary>Without a motion.</summary>
    const float PlainSeconds = 0.75f;

    [Runtime]
    internal readonly Deed Climbing = new(PlainSeconds + 1f);

    [Runtime]
    bool isClimbShown;

    [Runtime]
    Vector3 climbFrom,
        climbTo;

    [Runtime]
    float climbTop,
        climbAngle,
        climbShare;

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

    /// <summary>The wall that it could get over from here, going this way.</summary>
    /// <param name="angle">Degrees of the world.</param>
    public Cover? FindClimbable(float angle)
    {
        if (cover.In && CanClimb(cover.Main!))
            return cover.Main;
        var found = Cover.FindClimbable(Transform.Position, angle, capsule.Radius + CoverSettings.ClimbDistance);
        return found && CanClimb(found) ? found : null;
    }

    bool CanClimb(Cover wall) => wall.Top - Transform.Position.Y <= (wall.Depth < ThickestVault ? HighestVault : HighestClimb);

    public void InputClimbOrVault(Cover wall)
    {
        if (!IsGrounded || IsClimbing || IsRolling || isJumping || IsStriking || equippedWeapon.PreventClimbing || !CanClimb(wall))
            return;
        var position = Transform.Position;
        var vaults = wall.Depth < ThickestVault;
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
        (climbFrom, climbTo, climbTop, climbAngle) = (position, to, wall.Top + Clearance, wall.Angle);
        (isVaulting, climbShare, isClimbShown) = (vaults, 0f, false);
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

    /// <param name="share">How far the motion is, 0 to 1.</param>
    public void InputMidClimb(float share) => climbShare = share;

    /// <summary>The motion is over. Where it was left early the body goes the rest of its way all the same.</summary>
    public void InputEndClimb() => isClimbShown = false;

    void UpdateClimb()
    {
        if (!IsClimbing)
            return;
        var ends = Climbing.Advance();
        if (!isClimbShown)
            climbShare += Time.Delta / PlainSeconds;
        if (climbShare < 1f && !ends)
            return;
        Climbing.End();
        (climbShare, noGroundSeconds, IsGrounded) = (1f, 0f, true);
        planarVelocity = Util.HorizontalVector(climbAngle) * Pace.Walk;
        body.Velocity = planarVelocity;
        PassThroughAll(false);
    }

    /// <summary>First up along the wall, then over it, and down behind.</summary>
    Vector3 ClimbPlace()
    {
        var place = Vector3.Lerp(climbFrom, climbTo, Smooth((climbShare - GoesAhead) / (Arrives - GoesAhead)));
        var rise = Smooth(climbShare / OverEdge);
        place.Y =
            climbShare < OverEdge
                ? climbFrom.Y + (climbTop - climbFrom.Y) * rise
                : climbTop + (climbTo.Y - climbTop) * Smooth((climbShare - OverEdge) / (Arrives - OverEdge));
        return place;

        static float Smooth(float share) => Math.Clamp(share, 0f, 1f) is var t ? t * t * (3f - 2f * t) : 0f;
    }
}
