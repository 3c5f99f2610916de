using System.Numerics;

namespace ZarnEngine;

/// <summary>Where and how a wheel touches the ground.</summary>
public struct WheelHit
{
    public Collider Collider;
    public Vector3 Point;
    public Vector3 Normal;
    public Vector3 ForwardDirection;
    public Vector3 SidewaysDirection;

    /// <summary>Load on the tire, in N.</summary>
    public float Force;

    /// <summary>Positive if the tire turns faster than the ground passes, negative when braking; 1 is a full slide.</summary>
    public float ForwardSlip;

    /// <summary>Positive if the wheel slides to its right; 1 is a full slide.</summary>
    public float SidewaysSlip;
}
