using System.Numerics;

namespace ZarnWorld;

/// <summary>Drops that fly up where somebody falls into the water, with a sound.</summary>
public sealed class WaterSplash : Component
{
    const float HeardTo = 90f;

    [Runtime]
    ParticleSystem drops = null!;

    [Runtime]
    AudioSource sound = null!;

    protected override void OnCreated()
    {
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -MathF.PI / 2f);
        drops = SceneObject.AddComponent<ParticleSystem>(static p =>
        {
            p.SharedMaterial = new Material("Splash") { Kind = SurfaceKind.Transparent, Texture = SmokeTexture.Get() };
            p.PlaysOnStart = false;
            p.Loops = false;
            p.Duration = 0.2f;
            p.Burst = 36;
            p.MaxParticles = 36;
            p.StartLifetime = 0.9f;
            p.StartSpeed = 5.5f;
            p.StartSize = 0.35f;
            p.Variation = 0.5f;
            p.StartColor = new(0.86f, 0.93f, 0.97f, 0.85f);
            p.EndColor = new(0.9f, 0.96f, 1f, 0f);
            p.SpreadAngle = 34f;
            p.ShapeRadius = 0.4f;
            p.GravityFactor = 1f;
        });
        sound = SceneObject.AddComponent<AudioSource>(static s => (s.SpatialBlend, s.MinDistance, s.MaxDistance) = (1f, 4f, HeardTo));
        SceneObject.AddComponent<LateClip>(static c => (c.Path, c.Make) = ("City sounds/Splash", MakeSound));
    }

    public void Show(Vector3 position)
    {
        Transform.Position = position with { Y = CityLand.Sea };
        drops.Play();
        sound.Play();
    }

    static AudioClip MakeSound() =>
        new Synth(1.3f)
            .Noise(0f, 0.35f, 3200f, 700f, 0.9f, attack: 0.01f)
            .Noise(0.12f, 1.1f, 1500f, 300f, 0.5f, attack: 0.08f)
            .Tone(0.1f, 0.3f, 160f, 0.25f, bend: 2.2f)
            .ToClip("Splash");
}
