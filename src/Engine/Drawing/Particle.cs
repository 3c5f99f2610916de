using System.Numerics;

namespace ZarnEngine;

/// <summary>Place and speed are in the world's space or the system's, as that simulates.</summary>
public struct Particle
{
    public Vector3 Position,
        Velocity;

    /// <summary>Seconds.</summary>
    public float Age,
        Lifetime;
    public float StartSize;

    /// <summary>Degrees, and degrees a second.</summary>
    public float Rotation,
        Spin;

    public readonly float Life => Age / Lifetime;
}
