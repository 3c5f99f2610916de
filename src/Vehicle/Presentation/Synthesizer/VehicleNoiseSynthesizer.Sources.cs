namespace Roadhum;

public sealed partial class VehicleNoiseSynthesizer
{
    const int BURBLE_AUDIO_POOL_SIZE = 5;

    // ---- Tone ----

    /// <summary>Distortion. The curve's input, 0 to 1, rises with engine speed and falls with load.</summary>
    public AnimationCurve distortionCurve = AnimationCurve.Linear(0f, 0f, 1f, 0.5f);

    /// <summary>Cutoff of the low-pass filter in Hz, depending on how muffled the sound is.</summary>
    public AnimationCurve lowPassCurve = AnimationCurve.Linear(0f, 22000f, 1f, 1000f);

    public float distortionIntensity = 0.5f;
    public float mufflingIntensity = 0.5f;
    public float lowPassIntensity = 0.5f;

    /// <summary>Initial cutoff of the low-pass filter, in Hz. Once a loop plays, <see cref="lowPassCurve"/> determines it.</summary>
    public float bassInput = 20000f;

    /// <summary>Cutoff of the high-pass filter, in Hz.</summary>
    public float trebleInput = 20f;

    public float resonanceInput = 1f;
    public float distortionInput;
    public float flangerInput;
    public float flangerRate;

    // ---- Burbles ----

    public bool enableExhaustBurble = true;
    public AudioClip[] burbleSounds = [];
    public float burbleVolume = 0.7f;
    public float burbleMinRPM = 3500f;
    public float burbleLoadThreshold = 0.3f;
    public float burbleProbability = 0.7f;

    /// <summary>Minimum time between two burbles, in seconds.</summary>
    public float minBurbleDelay = 0.05f;

    [Runtime]
    AudioSource[] burbleAudioSources = [];

    [Runtime]
    float lastLoad;

    [Runtime]
    float lastBurbleTime;

    IEnumerable<AudioSource> Sources => [.. acceleratingBank.Sources, .. deceleratingBank.Sources, .. burbleAudioSources];

    Bank Build(List<EngineAudioClipData> sounds)
    {
        var bank = new Bank(sounds);
        for (var i = 0; i < sounds.Count; i++)
        {
            var source = bank.Sources[i] = NewSource(sounds[i].AudioClip.Name, Transform);
            source.Clip = sounds[i].AudioClip;
            source.Loops = true;
            source.IsMuted = true;
            source.SceneObject.AddComponent<LowPassFilter>();
            source.SceneObject.AddComponent<HighPassFilter>();
            source.SceneObject.AddComponent<DistortionFilter>();
            source.SceneObject.AddComponent<ChorusFilter>();
            source.Clip.Load();
        }
        return bank;
    }

    AudioSource NewSource(string name, Transform parent) =>
        new SceneObject(name, parent).AddComponent<AudioSource>(s =>
        {
            s.Group = mixer;
            s.Volume = 0f;
            if (audioSourceTemplate.Alive() is not { } like)
                return;
            s.SpatialBlend = like.SpatialBlend;
            s.DopplerLevel = like.DopplerLevel;
            s.FadesEvenly = like.FadesEvenly;
            s.MinDistance = like.MinDistance;
            s.MaxDistance = like.MaxDistance;
        });

    /// <summary>
    /// Applies the fixed tone settings. While a loop plays, its low-pass cutoff and distortion are updated in every step.
    /// </summary>
    public void ApplyAudioFilters()
    {
        foreach (var source in (IEnumerable<AudioSource>)[.. acceleratingBank.Sources, .. deceleratingBank.Sources])
        {
            var (low, chorus) = (source.GetComponent<LowPassFilter>()!, source.GetComponent<ChorusFilter>()!);
            low.Cutoff = bassInput;
            low.Resonance = resonanceInput;
            source.GetComponent<HighPassFilter>()!.Cutoff = trebleInput;
            source.GetComponent<DistortionFilter>()!.Level = distortionInput;
            chorus.Depth = flangerInput;
            chorus.Rate = flangerRate;
            chorus.Enabled = flangerInput > 0f;
        }
    }

    /// <summary>Muffles the sound under load, and distorts it at high engine speed.</summary>
    void ApplyTone(AudioSource source)
    {
        var open = Utility.Lerp(1f - heardLoad, 1f, 1f - mufflingIntensity);
        source.GetComponent<LowPassFilter>()!.Cutoff = lowPassCurve.Evaluate(1f - open) * lowPassIntensity;
        source.GetComponent<DistortionFilter>()!.Level = distortionCurve.Evaluate((open + Revs) / 2f) * distortionIntensity;
    }

    void BuildBurbles()
    {
        var pool = new SceneObject("Burble Sources", Transform).Transform;
        burbleAudioSources = [.. Enumerable.Range(0, BURBLE_AUDIO_POOL_SIZE).Select(i => NewSource($"Burble Source {i}", pool))];
        foreach (var source in burbleAudioSources)
        {
            source.MinDistance = 5f;
            source.MaxDistance = 500f;
        }
        foreach (var clip in burbleSounds)
            clip.Load();
    }

    void Burble()
    {
        var drop = lastLoad - heardLoad;
        lastLoad = heardLoad;
        if (
            !enableExhaustBurble
            || burbleSounds.Length == 0
            || !isOn
            || rpm < burbleMinRPM
            || drop < burbleLoadThreshold
            || Time.Now - lastBurbleTime < minBurbleDelay
            || Game.Random.NextSingle() > burbleProbability
        )
            return;
        if (Array.Find(burbleAudioSources, static s => !s.IsPlaying) is not { } source)
            return;
        var revs = Utility.InverseLerp(burbleMinRPM, maxRpm, rpm);
        source.Clip = burbleSounds[Game.Random.Next(burbleSounds.Length)];
        source.Volume = burbleVolume * (0.5f + 0.5f * revs) * (0.7f + 0.3f * Utility.Clamp01(drop / burbleLoadThreshold));
        source.Pitch = 0.9f + 0.2f * revs + Game.Random.NextSingle() * 0.2f - 0.1f;
        source.Play();
        lastBurbleTime = Time.Now;
    }
}
