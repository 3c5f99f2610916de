namespace ZarnEngine;

/// <summary>Set it on the colliders before they are enabled, or set it again after a change.</summary>
public sealed class PhysicsMaterial : EngineObject
{
    internal const float DefaultFriction = 0.6f;

    /// <summary>0 is ice. Two surfaces meet with the geometric mean of both.</summary>
    public float Friction { get; set; } = DefaultFriction;

    /// <summary>0 stays down, 1 returns as fast as it came. Of two surfaces the larger one counts.</summary>
    public float Bounciness { get; set; }
}
