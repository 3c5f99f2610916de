namespace ZarnEngine;

/// <summary>Many small pictures with a short life: smoke, dust, sparks, flames.</summary>
public sealed class ParticleSystem : Renderer
{
    public float Duration { get; set; } = 5f;
    public bool Loops { get; set; } = true;
    public bool PlaysOnStart { get; set; } = true;
    /// <summary>Seconds a particle lives.</summary>
    public float StartLifetime { get; set; } = 2f;
    public float StartSpeed { get; set; } = 2f;
    public float StartSize { get; set; } = 0.5f;
    public Color StartColor { get; set; } = Color.White;
    /// <summary>Particles a second.</summary>
    public float EmissionRate { get; set; } = 10f;
    public float EmissionPerMetre { get; set; }
    public int MaxParticles { get; set; } = 200;
    /// <summary>Half opening of the cone that they leave in, degrees.</summary>
    public float SpreadAngle { get; set; } = 20f;
    public float ShapeRadius { get; set; } = 0.1f;
    public float GravityFactor { get; set; }
    public bool SimulatesInWorldSpace { get; set; } = true;
    /// <summary>Times the start size, over a particle's life 0..1.</summary>
    public AnimationCurve? SizeOverLife { get; set; }
    public Color EndColor { get; set; } = new(1f, 1f, 1f, 0f);
    public float VelocityInherited { get; set; }

    public bool IsPlaying { get; private set; }
    public int ParticleCount { get; private set; }
    public void Play() => IsPlaying = true;
    public void Stop(bool clear = false) => IsPlaying = false;
    public void Emit(int count) { }
}
