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

    /// <summary>
    /// Speed of the tire's rim minus that of the car, relative to the larger one. Going forward, it is positive under power and negative
    /// when braking; 1 is a full slide.
    /// </summary>
    public float ForwardSlip;

    /// <summary>Positive if the wheel slides to its right; 1 is a full slide.</summary>
    public float SidewaysSlip;
}
