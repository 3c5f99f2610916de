using System.Numerics;

namespace ZarnEngine;

/// <summary>A shape of the nearest body above it, or of the static world. Everything can change while it runs.</summary>
public abstract class Collider : Component
{
    /// <summary>Reports enter and exit, pushes nothing.</summary>
    public bool IsTrigger { get; set; }
    public PhysicsMaterial? Material { get; set; }
    /// <summary>A mask of layers that this collider passes through.</summary>
    public int ExcludedLayers { get; set; }
    /// <summary>The body it belongs to; none for the static world.</summary>
    public RigidBody? Body => GetComponentInParent<RigidBody>(includeInactive: true);
    public virtual Bounds Bounds => new(Transform.Position, Vector3.Zero);

    /// <summary>The point itself when it lies inside.</summary>
    public Vector3 ClosestPoint(Vector3 point) => Bounds.ClosestPoint(point);
    public Vector3 ClosestPointOnBounds(Vector3 point) => Bounds.ClosestPoint(point);
}
