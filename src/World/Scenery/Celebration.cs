using System.Numerics;

namespace ZarnWorld;

/// <summary>Particle effects for celebrations: beside the gates of a race, and in the showroom.</summary>
public static class Celebration
{
    static readonly Color Gold = new(1f, 0.74f, 0.3f);
    static readonly Color Red = new(0.9f, 0.22f, 0.14f);
    static readonly Color Blue = new(0.16f, 0.46f, 0.85f);
    static readonly Color Yellow = new(1f, 0.8f, 0.2f);

    /// <summary>A rectangular scrap of paper.</summary>
    static PictureTexture Paper => TextureCache.Get("Paper", static () =>
        {
            const int size = 16;
            const int width = 14;
            const int height = 9;
            var pixels = new byte[size * size * 4];
            for (var i = 0; i < size * size; i++)
            {
                var isPaper = Math.Abs(i % size * 2 - size + 1) < width && Math.Abs(i / size * 2 - size + 1) < height;
                BitConverter.TryWriteBytes(pixels.AsSpan(i * 4), isPaper ? 0xFFFFFFFFu : 0x00FFFFFFu);
            }
            return new(size, size, pixels) { Repeats = false };
        });

    /// <summary>Adds fountains of sparks on both sides.</summary>
    public static SceneObject AddSparks(Transform gate, float aside) => Add("Sparks", gate, aside, static holder => Particles(holder, p =>
            {
                // Additive blending would turn them white against a bright sky.
                p.SharedMaterial = new Material("Sparks") { Kind = SurfaceKind.UnlitTransparent };
                p.Loops = false;
                p.Duration = 1.4f;
                p.Burst = 16;
                p.EmissionRate = 80f;
                p.MaxParticles = 130;
                p.StartLifetime = 0.9f;
                p.StartSpeed = 10f;
                p.StartSize = 0.08f;
                p.Variation = 0.5f;
                p.StartColor = Gold;
                p.EndColor = new(1f, 0.35f, 0.1f, 0f);
                p.SpreadAngle = 14f;
                p.GravityFactor = 1f;
                p.Stretch = 0.035f;
            }));

    /// <summary>Adds confetti in three colors that shoots up on both sides and sinks onto the road, while a crowd cheers.</summary>
    public static SceneObject AddConfetti(Transform gate, float aside)
    {
        var confetti = Add("Confetti", gate, aside, FillConfetti);
        Onlookers.AddFinish(confetti);
        return confetti;
    }

    static void FillConfetti(Transform holder)
    {
        foreach (var color in (Color[])[Red, Blue, Yellow])
            Particles(holder, p =>
            {
                p.SharedMaterial = new Material("Confetti") { Kind = SurfaceKind.Transparent, Texture = Paper };
                p.Loops = false;
                p.Duration = 0.8f;
                p.Burst = 50;
                p.EmissionRate = 60f;
                p.MaxParticles = 100;
                p.StartLifetime = 3.4f;
                p.StartSpeed = 11f;
                p.StartSize = 0.3f;
                p.Variation = 0.6f;
                p.StartColor = color;
                p.EndColor = color with { A = 0.6f };
                p.SpreadAngle = 30f;
                p.GravityFactor = 0.45f;
                p.Drag = 0.6f;
                p.Spin = 400f;
            });
    }

    /// <summary>Adds confetti that rains from a ceiling for a few seconds.</summary>
    public static void AddPaperRain(Transform room, float height)
    {
        var rain = new SceneObject("Paper rain", room).Transform;
        (rain.LocalPosition, rain.LocalRotation) = (new(0f, height, 0f), Rotations.FromEuler(90f, 0f, 0f));
        foreach (var color in (Color[])[Red, Blue, Yellow])
            Particles(rain, p =>
            {
                p.SharedMaterial = new Material("Paper") { Kind = SurfaceKind.Transparent, Texture = Paper };
                p.Loops = false;
                p.Duration = 4f;
                p.Burst = 12;
                p.EmissionRate = 32f;
                p.MaxParticles = 160;
                p.StartLifetime = 4.5f;
                p.StartSpeed = 0.7f;
                p.StartSize = 0.075f;
                p.Variation = 0.35f;
                p.StartColor = color;
                p.EndColor = Color.White;
                p.SpreadAngle = 35f;
                p.ShapeRadius = 4f;
                p.GravityFactor = 0.05f;
                p.Drag = 0.4f;
                p.Spin = 400f;
            });
    }

    /// <summary>Adds colored smoke on both sides that keeps rising while it's active.</summary>
    public static SceneObject AddFlares(Transform gate, float aside) => Add("Flares", gate, aside, static holder => Particles(holder, p =>
            {
                p.SharedMaterial = new Material("Flare") { Kind = SurfaceKind.Transparent };
                p.EmissionRate = 9f;
                p.MaxParticles = 40;
                p.StartLifetime = 3.4f;
                p.StartSpeed = 1.9f;
                p.StartSize = 0.7f;
                p.StartColor = new(0.95f, 0.3f, 0.12f, 0.5f);
                p.EndColor = new(1f, 0.6f, 0.4f, 0f);
                (p.SpreadAngle, p.SizeOverLife) = (9f, AnimationCurve.Linear(0f, 0.5f, 1f, 4f));
            }));

    /// <summary>Adds the effect on both sides, inactive at first.</summary>
    static SceneObject Add(string name, Transform gate, float aside, Action<Transform> fill)
    {
        var both = new SceneObject(name, gate);
        both.SetActive(false);
        foreach (var side in (float[])[-aside, aside])
        {
            var one = new SceneObject("Side", both.Transform).Transform;
            (one.LocalPosition, one.LocalRotation) = (new(side, 0f, 0f), Rotations.FromEuler(-90f, 0f, 0f));
            fill(one);
        }
        return both;
    }

    static void Particles(Transform holder, Action<ParticleSystem> setUp) => new SceneObject("Particles", holder).AddComponent(setUp);
}
