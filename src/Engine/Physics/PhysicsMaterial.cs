namespace ZarnEngine;

/// <summary>
/// Surface of a collider. Set its values before the collider is enabled: later changes have no effect until the shapes are rebuilt.
/// </summary>
public sealed class PhysicsMaterial : EngineObject
{
    internal const float DefaultFriction = 0.6f;

    /// <summary>0 is as slippery as ice. A contact uses the geometric mean of both surfaces.</summary>
    public float Friction { get; set; } = DefaultFriction;

    /// <summary>0 doesn't bounce; 1 bounces back at full speed. A contact uses the larger value of both surfaces.</summary>
    public float Bounciness { get; set; }
}
