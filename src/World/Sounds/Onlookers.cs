using System.Numerics;
using Rigwork;
using Rigwork.Core;

namespace ZarnWorld;

/// <summary>How people at the road sound: they talk, and cheer when the player drives by.</summary>
public sealed class Onlookers : Component
{
    /// <summary>Metres.</summary>
    const float HeardTo = 60f,
        LoudTo = 8f,
        CheerFrom = 45f,
        CheerMost = 12f;

    /// <summary>km/h that is worth a cheer.</summary>
    const float Fast = 70f;

    /// <summary>Seconds in which they get excited, and calm again.</summary>
    const float Rises = 0.5f,
        Calms = 3f;

    [Authored]
    public AudioSource Talk = null!,
        Cheers = null!;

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
                (s.Clip, s.Volume, s.Loops, s.PlaysOnStart) = (clip, volume, true, true);
                (s.SpatialBlend, s.MinDistance, s.MaxDistance, s.FadesEvenly) = (1f, LoudTo, HeardTo, true);
            });
    }

    /// <summary>Once, louder and further than any of them: somebody has come in.</summary>
    public static void AddFinish(SceneObject gate) =>
        gate.AddComponent<AudioSource>(s =>
        {
            (s.Clip, s.PlaysOnStart) = (CrowdSounds.Cheers, true);
            (s.SpatialBlend, s.MinDistance, s.MaxDistance, s.FadesEvenly) = (1f, 30f, 2f * HeardTo, true);
        });

    protected override void OnStart()
    {
        // Not all the same word at the same time.
        var place = Transform.Position;
        Talk.PlayTime = Cheers.PlayTime = MathF.Abs(place.X * 0.37f + place.Z * 0.21f) % Talk.Clip!.Seconds;
    }

    protected override void OnFrame()
    {
        var wanted = VehicleManager.Instance.Alive()?.PlayerVehicle.Alive() is { } car ? Delight(car) : 0f;
        excitement =
            wanted > excitement ? MathF.Min(wanted, excitement + Time.Delta / Rises) : MathF.Max(wanted, excitement - Time.Delta / Calms);
        (Talk.Volume, Cheers.Volume) = (0.6f * (1f - 0.5f * excitement), excitement);
    }

    float Delight(Vehicle car)
    {
        var distance = Vector3.Distance(car.Transform.Position, Transform.Position);
        return Math.Clamp((CheerFrom - distance) / (CheerFrom - CheerMost), 0f, 1f) * Math.Clamp(car.Stats.currentSpeed / Fast, 0f, 1f);
    }
}
