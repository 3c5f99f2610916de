using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// One particle of a system. Its position and velocity are in world space or in the system's local space, see
/// <see cref="ParticleSystem.SimulatesInWorldSpace"/>.
/// </summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;

    /// <summary>In seconds.</summary>
    public float Age;

    /// <summary>In seconds.</summary>
    public float Lifetime;

    public float StartSize;

    /// <summary>In degrees.</summary>
    public float Rotation;

    /// <summary>In degrees per second.</summary>
    public float Spin;

    public readonly float Life => Age / Lifetime;
}
