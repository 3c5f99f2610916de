namespace ZarnEngine;

public sealed class PhysicsMaterial : EngineObject
{
    public float Friction { get; set; } = 0.6f;
    public float Bounciness { get; set; }
}
