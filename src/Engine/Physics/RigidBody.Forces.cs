using System.Numerics;
using Jitter2.LinearMath;

namespace ZarnEngine;

public sealed partial class RigidBody
{
    // Sums of what acts during the next step, in the world's axes.
    [Runtime]
    Vector3 force;

    [Runtime]
    Vector3 torque;

    [Runtime]
    Vector3 angularAcceleration;

    [Runtime]
    Vector3 accelerationInStep;

    [Runtime]
    Vector3 angularAccelerationInStep;

    public Vector3 VelocityAt(Vector3 worldPoint) => Velocity + Vector3.Cross(AngularVelocity, worldPoint - WorldCenterOfMass);

    /// <summary>
    /// Applies a force or an impulse. A force acts during the next step. If it is added in a frame callback, it is scaled, as if it acted
    /// for the length of that frame.
    /// </summary>
    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force)
    {
        if (!CanBePushed || force == Vector3.Zero)
            return;
        switch (mode)
        {
            case ForceMode.Force:
                this.force += force * ShareOfStep;
                break;
            case ForceMode.Acceleration:
                this.force += force * (mass * ShareOfStep);
                break;
            case ForceMode.Impulse:
                Simulated!.Data.Velocity += (JVector)(force / mass * LinearFactors);
                break;
            case ForceMode.VelocityChange:
                Simulated!.Data.Velocity += (JVector)(force * LinearFactors);
                break;
        }
        WakeUp();
    }

    public void AddForceAt(Vector3 force, Vector3 worldPoint, ForceMode mode = ForceMode.Force)
    {
        if (!CanBePushed || force == Vector3.Zero)
            return;
        AddForce(force, mode);
        var asForce = mode is ForceMode.Acceleration or ForceMode.VelocityChange ? force * mass : force;
        AddTorque(
            Vector3.Cross(worldPoint - WorldCenterOfMass, asForce),
            mode is ForceMode.Force or ForceMode.Acceleration ? ForceMode.Force : ForceMode.Impulse
        );
    }

    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force)
    {
        if (!CanBePushed || torque == Vector3.Zero)
            return;
        switch (mode)
        {
            case ForceMode.Force:
                this.torque += torque * ShareOfStep;
                break;
            case ForceMode.Acceleration:
                angularAcceleration += torque * ShareOfStep;
                break;
            case ForceMode.Impulse:
                Simulated!.Data.AngularVelocity += JVector.Transform(torque, Simulated.Data.InverseInertiaWorld);
                break;
            case ForceMode.VelocityChange:
                Simulated!.Data.AngularVelocity += (JVector)(torque * AngularFactors);
                break;
        }
        WakeUp();
    }

    public void AddLocalTorque(Vector3 torque, ForceMode mode = ForceMode.Force) => AddTorque(Transform.TransformDirection(torque), mode);

    /// <summary>
    /// Pushes the body away from the center. The force fades with the distance and ends at the radius; with a radius of 0, it is the same
    /// everywhere. To throw bodies up as well, <paramref name="upward"/> lowers the point that the push comes from by that many meters.
    /// </summary>
    public void AddExplosionForce(float force, Vector3 center, float radius, float upward = 0f, ForceMode mode = ForceMode.Force)
    {
        if (!CanBePushed)
            return;
        var point = WorldCenterOfMass;
        foreach (var collider in Colliders)
        {
            var closest = collider.ClosestPoint(center);
            if (Vector3.DistanceSquared(closest, center) < Vector3.DistanceSquared(point, center))
                point = closest;
        }
        var distance = Vector3.Distance(point, center);
        var share = radius > 0f ? 1f - distance / radius : 1f;
        if (share <= 0f)
            return;
        var direction = point - center + new Vector3(0f, upward, 0f);
        AddForceAt((direction.LengthSquared() < 1e-8f ? Vector3.UnitY : Vector3.Normalize(direction)) * (force * share), point, mode);
    }

    bool CanBePushed => Simulated is not null && !isKinematic;

    /// <summary>
    /// Number of physics steps for which a force acts: 1 in step callbacks and before the first frame, otherwise the frame's length.
    /// </summary>
    static float ShareOfStep => Time.IsInPhysicsStep || Time.Frame == 0 ? 1f : Time.Delta / GameTime.StepSeconds;

    Vector3 LinearFactors => new(Free(BodyAxes.MoveX), Free(BodyAxes.MoveY), Free(BodyAxes.MoveZ));
    Vector3 AngularFactors => new(Free(BodyAxes.TurnX), Free(BodyAxes.TurnY), Free(BodyAxes.TurnZ));

    float Free(BodyAxes axis) => (frozenAxes & axis) == 0 ? 1f : 0f;

    void ClearForces() => (force, torque, angularAcceleration) = (default, default, default);

    /// <summary>Applies damping, and adds up the forces that act on the body during the next step.</summary>
    internal void BeginForces(Vector3 gravity, float seconds)
    {
        ref var data = ref Simulated!.Data;
        if (LinearDamping > 0f)
            data.Velocity *= MathF.Max(0f, 1f - LinearDamping * seconds);
        if (AngularDamping > 0f)
            data.AngularVelocity *= MathF.Max(0f, 1f - AngularDamping * seconds);

        accelerationInStep = (force / mass + (UseGravity ? gravity : Vector3.Zero)) * LinearFactors;
        angularAccelerationInStep = angularAcceleration * AngularFactors;
        if (torque != Vector3.Zero)
            angularAccelerationInStep += (Vector3)JVector.Transform(torque, data.InverseInertiaWorld);
        ClearForces();
    }

    /// <summary>
    /// Writes directly to the simulation's data, because its own methods restart the sleep timer and apply forces one step late.
    /// </summary>
    internal void ApplyForces(float seconds)
    {
        ref var data = ref Simulated!.Data;
        data.Velocity += (JVector)(accelerationInStep * seconds);
        data.AngularVelocity += (JVector)(angularAccelerationInStep * seconds);
    }

    /// <summary>For use within a substep. The impulse is in N·m·s.</summary>
    internal void ApplyAngularImpulse(Vector3 impulse)
    {
        ref var data = ref Simulated!.Data;
        data.AngularVelocity += JVector.Transform(impulse, data.InverseInertiaWorld);
    }

    internal void SetVelocities(in BodyMotion motion)
    {
        ref var data = ref Simulated!.Data;
        data.Velocity = motion.Velocity;
        data.AngularVelocity = motion.AngularVelocity;
    }
}
