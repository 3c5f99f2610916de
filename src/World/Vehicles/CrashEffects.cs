using System.Numerics;

namespace ZarnWorld;

/// <summary>What a touch of two cars shows and sounds like, and a door; the blow itself is heard from the car's body.</summary>
public static class CrashEffects
{
    /// <summary>Metres within which the scrape is heard.</summary>
    const float Hearing = 30f;

    public static ParticleSystem AddSparks(Transform car) =>
        new SceneObject("Sparks", car).AddComponent<ParticleSystem>(p =>
        {
            p.SharedMaterial = new Material("Sparks") { Kind = SurfaceKind.Additive };
            (p.PlaysOnStart, p.Loops, p.Duration, p.Burst, p.EmissionRate) = (false, false, 0.15f, 14, 60f);
            (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation) = (0.35f, 5f, 0.035f, 0.6f);
            (p.StartColor, p.EndColor) = (new(1f, 0.62f, 0.2f), new(1f, 0.3f, 0.05f, 0f));
            (p.SpreadAngle, p.GravityFactor, p.Stretch, p.VelocityInherited) = (80f, 0.8f, 0.03f, 0.5f);
            p.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -MathF.PI / 2f);
        });

    public static AudioSource AddScrape(Transform car) => AddSound(car, nameof(GameSounds.Scrape), GameSounds.Scrape);

    public static AudioSource AddDoor(Transform car) => AddSound(car, nameof(GameSounds.Door), GameSounds.Door);

    static AudioSource AddSound(Transform car, string name, Func<AudioClip> make)
    {
        var holder = new SceneObject(name, car);
        var source = holder.AddComponent<AudioSource>(s => (s.Volume, s.SpatialBlend, s.MaxDistance) = (0.5f, 1f, Hearing));
        holder.AddComponent<LateClip>(c => (c.Path, c.Make) = ("Sounds/" + name, make));
        return source;
    }
}
