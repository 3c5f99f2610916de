using System.Numerics;

namespace ZarnEngine;

public struct RaycastHit
{
    public Collider Collider;

    /// <summary>Null for the static world.</summary>
    public RigidBody? Body;

    public Vector3 Point;
    public Vector3 Normal;

    /// <summary>Distance from the start of the ray, in meters.</summary>
    public float Distance;

    public readonly Transform Transform => Collider.Transform;
}
