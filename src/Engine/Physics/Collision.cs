using System.Numerics;

namespace ZarnEngine;

/// <summary>A touch of two colliders, told to the components on both sides. Valid during the call only.</summary>
public sealed class Collision
{
    public Collider Collider { get; internal set; } = null!;
    public Collider OtherCollider { get; internal set; } = null!;
    public RigidBody? OtherBody => OtherCollider.Body;
    public SceneObject OtherObject => OtherBody is { } body ? body.SceneObject : OtherCollider.SceneObject;
    public IReadOnlyList<ContactPoint> Contacts { get; internal set; } = [];
    /// <summary>Of the other side, seen from this one; m/s.</summary>
    public Vector3 RelativeVelocity { get; internal set; }
    /// <summary>N·s.</summary>
    public Vector3 Impulse { get; internal set; }
}
