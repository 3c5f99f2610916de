using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Sparks and scraping when a car touches something, and the sound of its doors. <see cref="CarSounds"/> has the sound of the impact
/// itself.
/// </summary>
public static class CrashEffects
{
    /// <summary>Distance, in meters, up to which these sounds can be heard.</summary>
    const float Hearing = 30f;

    public static ParticleSystem AddSparks(Transform car) =>
        new SceneObject("Sparks", car).AddComponent<ParticleSystem>(p =>
        {
            p.SharedMaterial = new Material("Sparks") { Kind = SurfaceKind.Additive };
            p.PlaysOnStart = false;
            p.Loops = false;
            p.Duration = 0.15f;
            p.Burst = 14;
            p.EmissionRate = 60f;
            p.StartLifetime = 0.35f;
            p.StartSpeed = 5f;
            p.StartSize = 0.035f;
            p.Variation = 0.6f;
            p.StartColor = new(1f, 0.62f, 0.2f);
            p.EndColor = new(1f, 0.3f, 0.05f, 0f);
            p.SpreadAngle = 80f;
            p.GravityFactor = 0.8f;
            p.Stretch = 0.03f;
            p.VelocityInherited = 0.5f;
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
