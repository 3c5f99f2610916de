using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// A simulated body: the colliders on its object and below belong to it. SI units; damping is a rate per second.
/// </summary>
public sealed class RigidBody : Component
{
    public float Mass { get; set; } = 1f;
    public bool UseGravity { get; set; } = true;
    /// <summary>Moved by its transform only; turning this on stops the body.</summary>
    public bool IsKinematic { get; set; }
    /// <summary>In the object's own space.</summary>
    public Vector3 CentreOfMass { get; set; }
    public Vector3 WorldCentreOfMass => Transform.TransformPoint(CentreOfMass);
    public Vector3 Velocity { get; set; }
    /// <summary>rad/s.</summary>
    public Vector3 AngularVelocity { get; set; }
    public float LinearDamping { get; set; }
    public float AngularDamping { get; set; } = 0.05f;
    /// <summary>rad/s.</summary>
    public float MaxAngularVelocity { get; set; } = 7f;
    public BodyAxes FrozenAxes { get; set; }
    /// <summary>The transform shows a pose blended between steps in frame calls and drawing.</summary>
    public bool Interpolate { get; set; } = true;

    /// <summary>The true pose of the last step, also in frame calls.</summary>
    public Vector3 Position { get => Transform.Position; set => Transform.Position = value; }
    public Quaternion Rotation { get => Transform.Rotation; set => Transform.Rotation = value; }

    public Vector3 VelocityAt(Vector3 worldPoint) => Velocity + Vector3.Cross(AngularVelocity, worldPoint - WorldCentreOfMass);

    /// <summary>Acts in the coming step; given in a frame call it acts for that frame's time.</summary>
    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force) { }
    public void AddForceAt(Vector3 force, Vector3 worldPoint, ForceMode mode = ForceMode.Force) { }
    /// <summary>In the body's own axes.</summary>
    public void AddLocalForce(Vector3 force, ForceMode mode = ForceMode.Force) => AddForce(Transform.TransformDirection(force), mode);
    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force) { }
    public void AddLocalTorque(Vector3 torque, ForceMode mode = ForceMode.Force) => AddTorque(Transform.TransformDirection(torque), mode);
    public void AddExplosionForce(float force, Vector3 centre, float radius, float upwards = 0f, ForceMode mode = ForceMode.Force) { }

    /// <summary>Turns or moves the body without resetting its interpolation.</summary>
    public void MovePosition(Vector3 position) { }
    public void MoveRotation(Quaternion rotation) { }

    public bool IsSleeping => false;
    public void Sleep() { }
    public void WakeUp() { }
}
