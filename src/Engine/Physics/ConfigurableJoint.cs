namespace ZarnEngine;

/// <summary>Each axis of moving and turning is locked, limited or free.</summary>
public sealed class ConfigurableJoint : Joint
{
    public JointMotion MotionX { get; set; } = JointMotion.Free;
    public JointMotion MotionY { get; set; } = JointMotion.Free;
    public JointMotion MotionZ { get; set; } = JointMotion.Free;
    public JointMotion AngularMotionX { get; set; } = JointMotion.Free;
    public JointMotion AngularMotionY { get; set; } = JointMotion.Free;
    public JointMotion AngularMotionZ { get; set; } = JointMotion.Free;
    /// <summary>Metres either way on limited axes.</summary>
    public float LinearLimit { get; set; }
    /// <summary>Degrees.</summary>
    public float MinAngleX { get; set; }
    public float MaxAngleX { get; set; }
    public float AngleLimitY { get; set; }
    public float AngleLimitZ { get; set; }
}
