using System.Numerics;
using Rigwork;
using Rigwork.Core;

namespace ZarnWorld;

/// <summary>Sounds of spectators beside the road. They talk, and cheer when the player drives past.</summary>
public sealed class Onlookers : Component
{
    /// <summary>Distance, in meters, beyond which the spectators are inaudible.</summary>
    const float HeardTo = 60f;

    /// <summary>Distance, in meters, within which they have their full volume.</summary>
    const float LoudTo = 8f;

    /// <summary>Distance to the player, in meters, below which they start to cheer.</summary>
    const float CheerFrom = 45f;

    /// <summary>Distance to the player, in meters, below which they cheer loudest.</summary>
    const float CheerMost = 12f;

    /// <summary>Speed of the player's car, in km/h, above which they cheer loudest.</summary>
    const float Fast = 70f;

    /// <summary>Seconds until the cheers reach their full volume.</summary>
    const float Rises = 0.5f;

    /// <summary>Seconds until the cheers fade out.</summary>
    const float Calms = 3f;

    [Authored]
    public AudioSource Talk = null!;

    [Authored]
    public AudioSource Cheers = null!;

    [Runtime]
    float excitement;

    public static void Add(Transform parent, Vector3 place)
    {
        var people = new SceneObject("Onlookers", parent);
        people.Transform.Position = place + 1.6f * Vector3.UnitY;
        people.AddComponent<Onlookers>(o => (o.Talk, o.Cheers) = (Voice(CrowdSounds.Murmur, 0.6f), Voice(CrowdSounds.Cheers, 0f)));

        AudioSource Voice(AudioClip clip, float volume) =>
            people.AddComponent<AudioSource>(s =>
            {
                s.Clip = clip;
                s.Volume = volume;
                s.Loops = true;
                s.PlaysOnStart = true;
                s.SpatialBlend = 1f;
                s.MinDistance = LoudTo;
                s.MaxDistance = HeardTo;
                s.FadesEvenly = true;
            });
    }

    /// <summary>Adds a cheer for a finished race, louder than that of a single group. It plays once when the object is activated.</summary>
    public static void AddFinish(SceneObject gate) =>
        gate.AddComponent<AudioSource>(s =>
        {
            s.Clip = CrowdSounds.Cheers;
            s.PlaysOnStart = true;
            s.SpatialBlend = 1f;
            s.MinDistance = 30f;
            s.MaxDistance = 2f * HeardTo;
            s.FadesEvenly = true;
        });

    protected override void OnStart()
    {
        // Start at different times, so that groups don't say the same word at once.
        var place = Transform.Position;
        Talk.PlayTime = Cheers.PlayTime = MathF.Abs(place.X * 0.37f + place.Z * 0.21f) % Talk.Clip!.Seconds;
    }

    protected override void OnFrame()
    {
        var wanted = VehicleManager.Instance.Alive()?.PlayerVehicle.Alive() is { } car ? Delight(car) : 0f;
        excitement =
            wanted > excitement ? MathF.Min(wanted, excitement + Time.Delta / Rises) : MathF.Max(wanted, excitement - Time.Delta / Calms);
        Talk.Volume = 0.6f * (1f - 0.5f * excitement);
        Cheers.Volume = excitement;
    }

    float Delight(Vehicle car)
    {
        var distance = Vector3.Distance(car.Transform.Position, Transform.Position);
        return Math.Clamp((CheerFrom - distance) / (CheerFrom - CheerMost), 0f, 1f) * Math.Clamp(car.Stats.currentSpeed / Fast, 0f, 1f);
    }
}
