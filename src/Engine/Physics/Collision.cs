using System.Numerics;

namespace ZarnEngine;

/// <summary>A touch of two colliders, told to the components on both sides. Valid during the call only.</summary>
public sealed class Collision
{
    readonly List<ContactPoint> contacts = [];

    public Collider Collider { get; private set; } = null!;
    public Collider OtherCollider { get; private set; } = null!;

    /// <summary>None for the static world.</summary>
    public RigidBody? OtherBody { get; private set; }
    public SceneObject OtherObject => OtherBody is { } body ? body.SceneObject : OtherCollider.SceneObject;

    /// <summary>Where they met; empty when the touch ends.</summary>
    public IReadOnlyList<ContactPoint> Contacts => contacts;

    /// <summary>The other side's velocity, seen from this one, before they bounced; m/s.</summary>
    public Vector3 RelativeVelocity { get; private set; }

    /// <summary>On this side during the first step, N·s.</summary>
    public Vector3 Impulse { get; private set; }

    internal void Show(TouchingPair touch, bool forB)
    {
        var sign = forB ? -1f : 1f;
        (Collider, OtherCollider, OtherBody) = forB ? (touch.B, touch.A, touch.BodyA) : (touch.A, touch.B, touch.BodyB);
        (RelativeVelocity, Impulse) = (touch.RelativeVelocity * sign, touch.Impulse * sign);
        contacts.Clear();
        foreach (var contact in touch.Contacts)
            contacts.Add(contact with { Normal = contact.Normal * sign });
    }
}
