using System.Numerics;

namespace ZarnEngine;

/// <summary>Many small images with a short life: smoke, dust, sparks, flames. They are emitted along the object's forward axis.</summary>
/// <remarks>Fast flashes can trigger seizures. "Lights and effects" in docs/architecture.md says what is allowed.</remarks>
[CallOrder(10000)]
public sealed partial class ParticleSystem : Renderer
{
    /// <summary>Duration of the emission, in seconds. It then ends or starts again.</summary>
    public float Duration { get; set; } = 5f;

    public bool Loops { get; set; } = true;
    public bool PlaysOnStart { get; set; } = true;

    /// <summary>Number of particles emitted at once when the system starts, and at the start of each loop.</summary>
    public int Burst { get; set; }

    /// <summary>Particles per second.</summary>
    public float EmissionRate { get; set; } = 10f;

    public float EmissionPerMeter { get; set; }
    public bool EmissionEnabled { get; set; } = true;
    public int MaxParticles { get; set; } = 200;

    /// <summary>In seconds.</summary>
    public float StartLifetime { get; set; } = 2f;

    public float StartSpeed { get; set; } = 2f;
    public float StartSize { get; set; } = 0.5f;

    /// <summary>
    /// How much lifetime, speed and size vary between particles, from 0 for not at all to 1 for anything between zero and double.
    /// </summary>
    public float Variation { get; set; } = 0.25f;

    public Color StartColor { get; set; } = Color.White;

    /// <summary>Multiplier for the start color at the end of a particle's life. The color changes gradually until then.</summary>
    public Color EndColor { get; set; } = new(1f, 1f, 1f, 0f);

    /// <summary>Multiplier for the start size, over a particle's life from 0 to 1.</summary>
    public AnimationCurve? SizeOverLife { get; set; }

    /// <summary>Maximum rotation in either direction, in degrees per second.</summary>
    public float Spin { get; set; } = 30f;

    /// <summary>Whether each particle is shaded like a ball in the sun, and gets thinner as it grows.</summary>
    public bool IsSmoke { get; set; }

    /// <summary>Whether particles grow upward from their position. Otherwise, the ground would cut off the lower half of a cloud.</summary>
    public bool StandsOnGround { get; set; }

    /// <summary>Stretches particles along their path by the distance that they cover in this many seconds, for sparks or rain.</summary>
    public float Stretch { get; set; }

    /// <summary>Half the opening angle of the cone in which particles are emitted, in degrees.</summary>
    public float SpreadAngle { get; set; } = 20f;

    public float ShapeRadius { get; set; } = 0.1f;
    public float GravityFactor { get; set; }

    /// <summary>Exponential damping of a particle's velocity, per second.</summary>
    public float Drag { get; set; }

    /// <summary>Share of the object's velocity that particles start with.</summary>
    public float VelocityInherited { get; set; }

    public bool SimulatesInWorldSpace { get; set; } = true;

    /// <summary>True from the start until the system is stopped, or until a single run has ended and its last particle is gone.</summary>
    [Runtime]
    public bool IsPlaying { get; private set; }

    public int ParticleCount => count;
    public ReadOnlySpan<Particle> Particles => particles.AsSpan(0, count);

    public void Play(bool withChildren = true)
    {
        if (withChildren)
            foreach (var one in GetComponentsInChildren<ParticleSystem>())
                one.Play(withChildren: false);
        else if (!IsPlaying)
            Begin();
    }

    /// <summary>Stops the emission. Existing particles live on, unless they are cleared.</summary>
    public void Stop(bool clear = false, bool withChildren = true)
    {
        if (withChildren)
        {
            foreach (var one in GetComponentsInChildren<ParticleSystem>(includeInactive: true))
                one.Stop(clear, withChildren: false);
            return;
        }
        IsPlaying = false;
        if (clear)
            Clear();
    }

    public void Clear() => count = 0;
}
