using System.Numerics;

namespace ZarnEngine;

/// <summary>Where and how a wheel touches the ground.</summary>
public struct WheelHit
{
    public Collider Collider;
    public Vector3 Point,
        Normal,
        ForwardDirection,
        SidewaysDirection;

    /// <summary>Load on the tyre, N.</summary>
    public float Force;

    /// <summary>Positive when the tyre runs faster than the ground, negative in braking; 1 is a full slide.</summary>
    public float ForwardSlip;

    /// <summary>Positive when the wheel slides to its right; 1 is a full slide.</summary>
    public float SidewaysSlip;
}
