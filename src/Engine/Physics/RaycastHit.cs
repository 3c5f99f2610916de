using System.Numerics;

namespace ZarnEngine;

public struct RaycastHit
{
    public Collider Collider;

    /// <summary>None for the static world.</summary>
    public RigidBody? Body;
    public Vector3 Point,
        Normal;

    /// <summary>Metres from the start.</summary>
    public float Distance;

    public readonly Transform Transform => Collider.Transform;
}
