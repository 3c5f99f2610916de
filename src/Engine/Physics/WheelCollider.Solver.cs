using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace ZarnEngine;

/// <summary>
/// The wheel at work. Spring and damper push along the ground's normal; the tyre's slip makes a force along the
/// ground. Tyre, spin and body are solved together and looking ahead, so that neither a strong engine on a light
/// wheel nor a standing car rings.
/// </summary>
public sealed partial class WheelCollider
{
    /// <summary>Below this speed a rolling tyre's slip is counted as at this speed, m/s: a start from rest isn't a full slide.</summary>
    const float SlowestRoll = 2f;
    /// <summary>The same for a tyre that stands, forward or sideways. So small that a parked car doesn't creep visibly.</summary>
    const float SlowestSlide = 1e-4f;
    /// <summary>m/s at its rim below which a braked wheel counts as standing. A weak brake that holds and lets go in turn would shake the
    /// car down a slope.</summary>
    const float SlowestHeld = 0.1f;
    /// <summary>For the readings, whose users expect calm figures from a standing car.</summary>
    const float SlowestReading = 1f;
    /// <summary>A hit whose normal lies flatter against the spring's axis than this is a wall, not ground.</summary>
    const float SteepestGround = 0.2f;
    /// <summary>Beyond its travel the spring stands on a stop: it leaves that at so many depths a second.</summary>
    const float StopSpeed = 6f;

    // Found once a step.
    [Runtime] bool isNearGround;
    [Runtime] RaycastHit ground;
    [Runtime] Vector3 groundPosition;
    [Runtime] Quaternion groundRotation;
    /// <summary>The suspension's upper end, its upward axis and the steered wheel's heading, from the body's centre in its own
    /// axes.</summary>
    [Runtime] Vector3 axle, upward, steered;
    [Runtime] WheelInputs lastInputs;

    // Where the wheel is, and where it was a step ago.
    [Runtime] float droop, previousDroop;
    [Runtime] float turned, previousTurned;
    /// <summary>rad/s.</summary>
    [Runtime] float spin;

    // Of the current sub-step.
    [Runtime] WheelHit contact;
    [Runtime] Lever forward, sideways;
    [Runtime] float forwardImpulse, sidewaysImpulse;
    [Runtime] Vector3 groundVelocity;
    [Runtime] float solvedSeconds;

    internal void TakeShare(float mass) => SprungMass = mass;

    /// <summary>True when the game has written something new since the last call; not for a tremble of the steering.</summary>
    internal bool NoteInputs()
    {
        var inputs = new WheelInputs(MotorTorque, BrakeTorque, SteerAngle, Radius, SuspensionDistance, SuspensionSpring);
        if (inputs.FeelsLike(lastInputs)) return false;
        lastInputs = inputs;
        return true;
    }

    /// <summary>Takes its place on the body for one step; the ray down from there, in the world.</summary>
    internal (Vector3 Top, Vector3 Down, float Length) Aim(in BodyMotion body, Vector3 centreOffset)
    {
        (previousDroop, previousTurned) = (droop, turned %= MathF.Tau);
        axle = PlacedPosition - centreOffset + Vector3.Transform(Centre, PlacedRotation);
        upward = Vector3.Transform(Vector3.UnitY, PlacedRotation);
        var (sin, cos) = MathF.SinCos(SteerAngle * Radians);
        steered = Vector3.Transform(new(sin, 0f, cos), PlacedRotation);
        return (body.Centre + body.ToWorld(axle), -body.ToWorld(upward), SuspensionDistance + Radius);
    }

    internal void Meet(in RaycastHit hit)
    {
        ground = hit;
        isNearGround = hit.Collider is not null;
        if (hit.Body is { } below) (groundPosition, groundRotation) = (below.Position, below.Rotation);
    }

    /// <summary>The body that the wheel stands on is gone or has moved since the wheel last felt it.</summary>
    internal bool HasLostGround
    {
        get
        {
            const float Noticed = 1e-4f; // metres, or a share of a turn: less is the tremble of coming to rest
            if (!isNearGround || ground.Body is not { } below) return false;
            return below.Simulated is null || !ground.Collider!.IsInWorld
                || Vector3.DistanceSquared(below.Position, groundPosition) > Noticed * Noticed
                || MathF.Abs(Quaternion.Dot(below.Rotation, groundRotation)) < 1f - Noticed * Noticed;
        }
    }

    internal void Suspend(in BodyMotion body, ref BodyMotion pushed, float weight, float seconds)
    {
        var (top, up) = (body.Centre + body.ToWorld(axle), body.ToWorld(upward));
        var normal = ground.Normal;
        var alike = isNearGround ? Vector3.Dot(up, normal) : 0f;
        var distance = alike > SteepestGround ? Vector3.Dot(top - ground.Point, normal) / alike : float.MaxValue;
        IsGrounded = distance <= SuspensionDistance + Radius;
        if (!IsGrounded)
        {
            droop = SuspensionDistance;
            contact = default;
            (forwardImpulse, sidewaysImpulse) = (0f, 0f);
            return;
        }

        droop = Math.Clamp(distance - Radius, 0f, SuspensionDistance);
        var point = top - up * distance;
        var arm = point + up * ForceAppPointDistance - body.Centre;
        groundVelocity = ground.Body?.Simulated is { MotionType: not MotionType.Static } below
            ? (Vector3)(below.Velocity + JVector.Cross(below.AngularVelocity, point - (Vector3)below.Position)) : Vector3.Zero;
        var closing = -Vector3.Dot(body.VelocityAt(arm) - groundVelocity, normal);

        // At rest the spring carries the wheel's share of the car at its target.
        var compression = SuspensionDistance - droop;
        var load = SprungMass * weight + SuspensionSpring.Spring * (compression - SuspensionSpring.TargetPosition * SuspensionDistance)
            + SuspensionSpring.Damper * closing;
        load = MathF.Max(load, 0f);
        var beyond = Radius - distance;
        if (beyond > 0f)
        {
            var missing = closing + beyond * StopSpeed - load * seconds / MathF.Max(SprungMass, 1f);
            if (missing > 0f) load += 0.5f * SprungMass * missing / seconds;
        }
        pushed.Push(normal * (load * seconds), arm);

        var ahead = body.ToWorld(steered);
        ahead = Vector3.Normalize(ahead - normal * Vector3.Dot(ahead, normal));
        var right = Vector3.Cross(normal, ahead);
        forward = body.LeverAt(arm, ahead);
        sideways = body.LeverAt(arm, right);
        contact = new() { Collider = ground.Collider, Point = point, Normal = normal, ForwardDirection = ahead, SidewaysDirection = right,
            Force = load };
        // The last sub-step's push is the best guess for this one.
        pushed.Push(forward, forwardImpulse);
        pushed.Push(sideways, sidewaysImpulse);
    }

    internal void Roll(ref BodyMotion body, float seconds)
    {
        solvedSeconds = seconds;
        var inertia = 0.5f * Mass * Radius * Radius;
        var heavier = inertia + WheelDampingRate * seconds; // rolling resistance, looking ahead
        var drive = inertia * spin + MotorTorque * seconds;
        var brake = BrakeTorque * seconds;
        if (!IsGrounded)
        {
            spin = MathF.Abs(drive) <= brake ? 0f : (drive - MathF.CopySign(brake, drive)) / heavier;
            turned += spin * seconds;
            return;
        }

        var ahead = body.SpeedAlong(forward) - Vector3.Dot(groundVelocity, forward.Direction);
        var aside = body.SpeedAlong(sideways) - Vector3.Dot(groundVelocity, sideways.Direction);
        var rolling = spin * Radius;
        var isHeld = MathF.Abs(rolling) < SlowestHeld && brake > 0f;
        var forwardSpeed = MathF.Max(MathF.Max(MathF.Abs(rolling), MathF.Abs(ahead)), isHeld ? SlowestSlide : SlowestRoll);
        var totalSpeed = MathF.Max(MathF.Sqrt(ahead * ahead + aside * aside), SlowestSlide);

        // Both directions use up one grip: what slides forward has little left to hold it sideways.
        var (forwardUnit, sidewaysUnit) = (ForwardFriction.LeastSlip * forwardSpeed, SidewaysFriction.LeastSlip * totalSpeed);
        var (slipForward, slipSideways) = ((rolling - ahead) / forwardUnit, aside / sidewaysUnit);
        var slips = MathF.Sqrt(slipForward * slipForward + slipSideways * slipSideways);
        // Almost at rest the tyre sticks: it has its best grip, as if it slid slowly, however large its share of sliding is.
        var calm = slips * MathF.Min(MathF.Max(forwardSpeed, totalSpeed) / SlowestRoll, 1f);
        calm = MathF.Max(calm, MathF.Min(slips, 1f));
        var most = contact.Force * seconds * (slips > 0f ? calm / slips : 1f);
        var forwardGive = forwardUnit / MathF.Max(ForwardFriction.Grip(calm) * most, 1e-9f);
        var sidewaysGive = sidewaysUnit / MathF.Max(SidewaysFriction.Grip(calm) * most, 1e-9f);
        most = contact.Force * seconds;

        // Without this wheel's own last push.
        var freeAhead = ahead - forward.Response * forwardImpulse;
        var freeAside = aside - sideways.Response * sidewaysImpulse;
        var newSideways = -freeAside / (sideways.Response + sidewaysGive);
        var newForward = -freeAhead / (forward.Response + forwardGive); // if the brake holds the wheel
        var left = drive - Radius * newForward;
        var free = 0f;
        var turns = MathF.Abs(left) > brake;
        if (turns)
        {
            free = (drive - MathF.CopySign(brake, left)) / heavier;
            newForward = (free * Radius - freeAhead) / (forward.Response + Radius * Radius / heavier + forwardGive);
            if (brake > 0f && (free - Radius * newForward / heavier) * left < 0f)
            {
                turns = false;
                newForward = -freeAhead / (forward.Response + forwardGive);
            }
        }

        var (shareForward, shareSideways) =
            (newForward / MathF.Max(ForwardFriction.Peak * most, 1e-9f), newSideways / MathF.Max(SidewaysFriction.Peak * most, 1e-9f));
        var share = MathF.Sqrt(shareForward * shareForward + shareSideways * shareSideways);
        if (share > 1f) { newForward /= share; newSideways /= share; }

        body.Push(forward, newForward - forwardImpulse);
        body.Push(sideways, newSideways - sidewaysImpulse);
        (forwardImpulse, sidewaysImpulse) = (newForward, newSideways);
        spin = turns ? free - Radius * newForward / heavier : 0f;
        turned += spin * seconds;

        rolling = spin * Radius;
        contact.ForwardSlip = (rolling - ahead) / MathF.Max(MathF.Max(MathF.Abs(rolling), MathF.Abs(ahead)), SlowestReading);
        contact.SidewaysSlip = aside / MathF.Max(totalSpeed, SlowestReading);
    }

    /// <summary>What the wheel stands on feels it, too.</summary>
    internal void PushGround(float seconds)
    {
        if (!IsGrounded || ground.Body is not { IsKinematic: false, Simulated: { } below } || !below.IsActive) return;
        var impulse = -(contact.Normal * (contact.Force * seconds) + forward.Direction * forwardImpulse + sideways.Direction
            * sidewaysImpulse);
        var motion = new BodyMotion(below.Data);
        motion.Push(impulse, contact.Point - motion.Centre);
        (below.Data.Velocity, below.Data.AngularVelocity) = (motion.Velocity, motion.AngularVelocity);
    }

    readonly record struct WheelInputs(float Motor, float Brake, float Steer, float Radius, float Distance, WheelSpring Spring)
    {
        /// <summary>N·m, or degrees.</summary>
        const float Unfelt = 0.05f;

        public bool FeelsLike(in WheelInputs other) =>
            MathF.Abs(Motor - other.Motor) < Unfelt && MathF.Abs(Brake - other.Brake) < Unfelt && MathF.Abs(Steer - other.Steer) < Unfelt
            && (Radius, Distance, Spring) == (other.Radius, other.Distance, other.Spring);
    }
}
