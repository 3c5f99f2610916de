using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Draws its object's particle system in the interface, such as confetti behind a reward. Lengths are in canvas units. The particles move
/// in real time, even while the game is paused.
/// </summary>
public sealed class UIParticleSystem : Graphic
{
    public Texture? particleTexture;

    /// <summary>Used if there is no texture. Without either, particles are plain squares.</summary>
    public Sprite? particleSprite;

    [Runtime]
    ParticleSystem? _particleSystem;

    public Texture? mainTexture
    {
        get
        {
            if (particleTexture)
                return particleTexture;
            return particleSprite ? particleSprite.Texture : null;
        }
    }

    /// <summary>Returns false if there is no particle system on the object.</summary>
    public bool Initialize()
    {
        _particleSystem ??= GetComponent<ParticleSystem>();
        if (!_particleSystem)
            return false;
        // Keep the particles from being drawn in the world, too.
        _particleSystem.Enabled = false;
        return true;
    }

    protected internal override void OnCreated()
    {
        base.OnCreated();
        CatchesPointer = false;
        if (!Initialize())
            Enabled = false;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (_particleSystem is { PlaysOnStart: true })
            _particleSystem.Play(withChildren: false);
    }

    protected internal override void OnDisabled()
    {
        if (_particleSystem)
            _particleSystem.Stop(clear: true, withChildren: false);
        base.OnDisabled();
    }

    protected internal override void OnFrame()
    {
        if (_particleSystem is not { } system || !system.IsPlaying && system.ParticleCount == 0)
            return;
        system.Simulate(Time.UnscaledDelta);
        Repaint();
    }

    internal override void Paint(Painter painter)
    {
        if (_particleSystem is not { } system)
            return;
        var (textureMin, textureMax) =
            particleTexture || !particleSprite ? (Vector2.Zero, Vector2.One) : (particleSprite.TextureMin, particleSprite.TextureMax);
        foreach (ref readonly var particle in system.Particles)
        {
            var position = system.SimulatesInWorldSpace ? Transform.InverseTransformPoint(particle.Position) : particle.Position;
            var size = particle.StartSize * (system.SizeOverLife?.Evaluate(particle.Life) ?? 1f);
            var color = Times(Times(system.StartColor, Color.Lerp(Color.White, system.EndColor, particle.Life)), ShownColor);
            var style = new AreaStyle(color, color)
            {
                Texture = mainTexture,
                TextureMin = textureMin,
                TextureMax = textureMax,
            };
            painter.RotatedSquare(new(position.X, position.Y), size, -particle.Rotation, style);
        }

        static Color Times(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    }
}
