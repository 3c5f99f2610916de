using System.Numerics;

namespace ZarnEngine;

/// <summary>Many small pictures with a short life: smoke, dust, sparks, flames. They leave along the object's forward axis.</summary>
[CallOrder(10000)]
public sealed partial class ParticleSystem : Renderer
{
    /// <summary>Seconds of emission, after which it ends or begins anew.</summary>
    public float Duration { get; set; } = 5f;
    public bool Loops { get; set; } = true;
    public bool PlaysOnStart { get; set; } = true;

    /// <summary>Particles at once at each beginning.</summary>
    public int Burst { get; set; }

    /// <summary>Particles a second.</summary>
    public float EmissionRate { get; set; } = 10f;
    public float EmissionPerMetre { get; set; }
    public bool EmissionEnabled { get; set; } = true;
    public int MaxParticles { get; set; } = 200;

    /// <summary>Seconds a particle lives.</summary>
    public float StartLifetime { get; set; } = 2f;
    public float StartSpeed { get; set; } = 2f;
    public float StartSize { get; set; } = 0.5f;

    /// <summary>How much lifetime, speed and size differ from one particle to the next: 0 not at all, 1 from none to double.</summary>
    public float Variation { get; set; } = 0.25f;
    public Color StartColor { get; set; } = Color.White;

    /// <summary>Multiplies the start colour, more and more until the end of a particle's life.</summary>
    public Color EndColor { get; set; } = new(1f, 1f, 1f, 0f);

    /// <summary>Times the start size, over a particle's life 0..1.</summary>
    public AnimationCurve? SizeOverLife { get; set; }

    /// <summary>Degrees a second, either way round.</summary>
    public float Spin { get; set; } = 30f;

    /// <summary>Each particle is a ball that the sun lights from one side, and gets thinner as it grows.</summary>
    public bool IsSmoke { get; set; }

    /// <summary>Grows upwards from its place: nothing of a cloud is cut off by the ground.</summary>
    public bool StandsOnGround { get; set; }

    /// <summary>Drawn out along its way by this many seconds of it: sparks, rain.</summary>
    public float Stretch { get; set; }

    /// <summary>Half opening of the cone that they leave in, degrees.</summary>
    public float SpreadAngle { get; set; } = 20f;
    public float ShapeRadius { get; set; } = 0.1f;
    public float GravityFactor { get; set; }

    /// <summary>Share of its speed that a particle loses in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Share of the object's own speed that a particle starts with.</summary>
    public float VelocityInherited { get; set; }
    public bool SimulatesInWorldSpace { get; set; } = true;

    /// <summary>From the start until it is stopped, or until a single run has ended and its last particle is gone.</summary>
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

    /// <summary>Makes no new particles; those there live on, unless they are cleared, too.</summary>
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
