using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace ZarnEngine;

public sealed partial class RigidBody
{
    /// <summary>
    /// Offset in meters, along the object's axes, from its origin to the center of mass. That is where the simulation places the body.
    /// </summary>
    [Runtime]
    internal Vector3 CenterOffset { get; private set; }

    /// <summary>Common center of the colliders, in the object's own space.</summary>
    [Runtime]
    Vector3 colliderCenter;

    /// <summary>Inertia tensor for a mass of 1 kg.</summary>
    [Runtime]
    JSymmetricMatrix inertia;

    /// <summary>Radius around the center of mass that contains the whole body, whatever its orientation.</summary>
    [Runtime]
    float radius;

    internal bool Reaches(in Bounds bounds)
    {
        Vector3 center = Simulated!.Position;
        return Vector3.DistanceSquared(bounds.ClosestPoint(center), center) <= radius * radius;
    }

    void MeasureRadius()
    {
        radius = 0f;
        foreach (var collider in Colliders)
        {
            foreach (var shape in collider.Shapes)
            {
                shape.CalculateBoundingBox(JQuaternion.Identity, JVector.Zero, out var box);
                radius = MathF.Max(radius, Vector3.Max(Vector3.Abs(box.Min), Vector3.Abs(box.Max)).Length());
            }
            if (collider is WheelCollider wheel)
                radius += wheel.SuspensionDistance;
        }
    }

    /// <summary>
    /// Calculates center of mass and inertia when the colliders have changed. Their shapes are relative to the current center of mass.
    /// </summary>
    internal void MeasureColliders()
    {
        var (volume, moment, tensor) = (0f, Vector3.Zero, default(JSymmetricMatrix));
        foreach (var collider in Colliders)
            if (collider.IsSolid)
                foreach (var shape in collider.Shapes)
                {
                    if (shape is TriangleShape)
                        continue;
                    shape.CalculateMassInertia(out var part, out var center, out var partVolume);
                    volume += partVolume;
                    moment += (Vector3)center * partVolume;
                    tensor += part;
                }

        if (volume <= 0f)
        {
            colliderCenter = Vector3.Zero;
            inertia = JSymmetricMatrix.CreateScale(0.1f, 0.1f, 0.1f); // A ball with a radius of 0.5 m.
        }
        else
        {
            var center = moment / volume;
            tensor *= 1f / volume;
            inertia = tensor - FromOrigin(center);
            var scale = Transform.LossyScale;
            colliderCenter = (CenterOffset + center) / new Vector3(NotZero(scale.X), NotZero(scale.Y), NotZero(scale.Z));
        }
        ApplyMass();
        ShiftCenter();
        MeasureRadius();
        hasMoved = true;

        static float NotZero(float scale) => scale == 0f ? 1f : scale;
        static JSymmetricMatrix FromOrigin(Vector3 c) =>
            new(c.Y * c.Y + c.Z * c.Z, -c.X * c.Y, -c.X * c.Z, c.X * c.X + c.Z * c.Z, -c.Y * c.Z, c.X * c.X + c.Y * c.Y);
    }

    void ApplyMass()
    {
        if (Simulated is null || inertia == default)
            return;
        Simulated.SetMassInertia(inertia * mass, mass);
    }

    /// <summary>Moves the center of mass. The shapes move the opposite way, which keeps the body in place.</summary>
    void ShiftCenter()
    {
        if (Simulated is null)
            return;
        var offset = (centerOfMass ?? colliderCenter) * Transform.LossyScale;
        var shift = offset - CenterOffset;
        if (shift == Vector3.Zero)
            return;
        CenterOffset = offset;
        foreach (var collider in Colliders)
        foreach (var shape in collider.Shapes)
            if (shape is SolidShape solid)
                solid.Translation -= (JVector)shift;
            else
            {
                collider.NeedsShapes = true;
                Game.Current.Physics.Refresh(collider);
                break;
            }

        ref var data = ref Simulated.Data;
        data.Velocity += JVector.Cross(data.AngularVelocity, Vector3.Transform(shift, trueRotation));
        PlaceSimulated();
    }

    void ApplyMotionType()
    {
        var body = Simulated!;
        if (isKinematic)
        {
            body.MotionType = MotionType.Kinematic;
            body.Velocity = default;
            body.AngularVelocity = default;
            ClearForces();
            return;
        }
        body.MotionType = MotionType.Dynamic;
        // Our flags are the frozen axes, the simulation's are the free ones, in the same order.
        body.AllowedMotion = MotionAxes.All & ~(MotionAxes)(int)frozenAxes;
        WakeUp();
    }

    /// <summary>
    /// Speed, in m/s, above which a body uses continuous collision detection. At lower speeds, nothing slips through a wall, and simulating
    /// a car takes half as long without it.
    /// </summary>
    const float MinContinuousSpeed = 40f;

    internal void ChooseContinuous() =>
        Simulated!.EnableCcd = Simulated.Data.Velocity.LengthSquared() > MinContinuousSpeed * MinContinuousSpeed;

    internal void LimitSpin()
    {
        ref var data = ref Simulated!.Data;
        var spin = data.AngularVelocity.LengthSquared();
        if (spin > MaxAngularVelocity * MaxAngularVelocity)
            data.AngularVelocity *= MaxAngularVelocity / MathF.Sqrt(spin);
    }
}
