namespace ZarnWorld;

/// <summary>Ambient sound of a place, so that footsteps aren't heard in dead silence.</summary>
public static class AmbientSound
{
    const float Seconds = 11f;

    /// <summary>Distance, in meters, within which the ambient sound of a building has its full volume.</summary>
    const float FullVolumeDistance = 40f;

    /// <summary>Distance, in meters, beyond which the ambient sound of a building is inaudible.</summary>
    const float MaxDistance = 70f;

    /// <summary>Adds the sound of the air in a building's ducts.</summary>
    public static void AddIndoors(Transform parent) => Add(parent, "Indoor air", MakeIndoors, 1f);

    /// <summary>Adds the sounds of distant streets and some wind, which are audible everywhere.</summary>
    public static void AddOutdoors(Transform parent) => Add(parent, "Outdoor air", MakeOutdoors, 0f);

    static void Add(Transform parent, string name, Func<AudioClip> make, float spatialBlend)
    {
        var air = new SceneObject(name, parent);
        air.AddComponent<AudioSource>(s =>
        {
            s.Loops = true;
            s.SpatialBlend = spatialBlend;
            s.DopplerLevel = 0f;
            s.FadesEvenly = true;
            s.MinDistance = FullVolumeDistance;
            s.MaxDistance = MaxDistance;
        });
        air.AddComponent<LateClip>(c => (c.Path, c.Make, c.PlaysAtOnce) = ("Sounds/" + name, make, true));
    }

    static AudioClip MakeIndoors() =>
        CarLoops.Loop("Indoor air", Seconds, static n =>
            SoundLoop
                .Noise(n, 71)
                .LowPass(260f)
                .LowPass(500f)
                .Mix(SoundLoop.Noise(n, 72).Resonate(118f, 6f), 0.5f)
                .Shape(SoundLoop.Drift(n, 5, 0.25f))
                .Level(0.008f)
        );

    static AudioClip MakeOutdoors() =>
        CarLoops.Loop("Outdoor air", Seconds, static n =>
            SoundLoop
                .Noise(n, 73)
                .LowPass(420f)
                .LowPass(700f)
                .Mix(SoundLoop.Noise(n, 74).HighPass(1500f).LowPass(3500f).Shape(SoundLoop.Drift(n, 7, 0.5f)), 0.2f)
                .Shape(SoundLoop.Drift(n, 4, 0.3f))
                .Level(0.013f)
        );
}
