using System.Numerics;

namespace ZarnEngine;

/// <summary>A contact between two colliders, reported to the components on both sides. Valid only during the call.</summary>
public sealed class Collision
{
    readonly List<ContactPoint> contacts = [];

    public Collider Collider { get; private set; } = null!;
    public Collider OtherCollider { get; private set; } = null!;

    /// <summary>Null for the static world.</summary>
    public RigidBody? OtherBody { get; private set; }

    public SceneObject OtherObject => OtherBody is { } body ? body.SceneObject : OtherCollider.SceneObject;

    /// <summary>Points of contact; empty when the contact ends.</summary>
    public IReadOnlyList<ContactPoint> Contacts => contacts;

    /// <summary>Velocity of the other side relative to this one before the impact, in m/s.</summary>
    public Vector3 RelativeVelocity { get; private set; }

    /// <summary>Impulse on this side during the first step, in N·s.</summary>
    public Vector3 Impulse { get; private set; }

    internal void Show(TouchingPair touch, bool forB)
    {
        var sign = forB ? -1f : 1f;
        (Collider, OtherCollider, OtherBody) = forB ? (touch.B, touch.A, touch.BodyA) : (touch.A, touch.B, touch.BodyB);
        RelativeVelocity = touch.RelativeVelocity * sign;
        Impulse = touch.Impulse * sign;
        contacts.Clear();
        foreach (var contact in touch.Contacts)
            contacts.Add(contact with { Normal = contact.Normal * sign });
    }
}
