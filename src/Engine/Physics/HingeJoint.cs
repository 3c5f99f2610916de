namespace ZarnEngine;

/// <summary>Turns about its axis.</summary>
public sealed class HingeJoint : Joint
{
    public bool UseLimits { get; set; }
    /// <summary>Degrees.</summary>
    public float MinAngle { get; set; }
    public float MaxAngle { get; set; }
    public bool UseSpring { get; set; }
    public float Spring { get; set; }
    public float Damper { get; set; }
    public float TargetAngle { get; set; }
    public float Angle { get; private set; }
}
