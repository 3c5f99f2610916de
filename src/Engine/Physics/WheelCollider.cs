using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// A wheel on a spring, with a tyre that grips and slides. It hangs from its transform's position along the body's
/// down axis, over <see cref="SuspensionDistance"/> metres.
/// </summary>
public sealed class WheelCollider : Collider
{
    // ---- Written by the game, also each step ----
    public float Mass { get; set; } = 20f;
    public float Radius { get; set; } = 0.34f;
    public float SuspensionDistance { get; set; } = 0.3f;
    public WheelSpring SuspensionSpring { get; set; } = WheelSpring.Default;
    /// <summary>Metres above the lowest wheel centre where the tyre's forces push the body.</summary>
    public float ForceAppPointDistance { get; set; }
    /// <summary>Rolling resistance: N·m for each rad/s.</summary>
    public float WheelDampingRate { get; set; } = 0.25f;
    public WheelFrictionCurve ForwardFriction { get; set; } = WheelFrictionCurve.Default;
    public WheelFrictionCurve SidewaysFriction { get; set; } = WheelFrictionCurve.Default;
    /// <summary>N·m at the axle.</summary>
    public float MotorTorque { get; set; }
    public float BrakeTorque { get; set; }
    /// <summary>Degrees, positive to the right.</summary>
    public float SteerAngle { get; set; }
    /// <summary>Offset of the suspension's upper end from the transform.</summary>
    public Vector3 Centre { get; set; }

    // ---- Read ----
    public bool IsGrounded { get; private set; }
    public float Rpm { get; set; }
    /// <summary>The part of the car's mass that rests on this wheel, kg.</summary>
    public float SprungMass { get; private set; }

    public bool GetGroundHit(out WheelHit hit)
    {
        hit = default;
        return IsGrounded;
    }

    /// <summary>Of the wheel's centre, steered and rolled.</summary>
    public void GetWorldPose(out Vector3 position, out Quaternion rotation) => (position, rotation) = (Transform.Position, Transform.Rotation);

    /// <summary>Kept for its callers; the solver needs no sub-steps of its own.</summary>
    public void ConfigureSubsteps(float speedThreshold, int stepsBelow, int stepsAbove) { }
}
