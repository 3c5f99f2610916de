using System.Collections;

namespace Roadhum;

/// <summary>
/// An engine's sound by itself, without a car: whoever places it tells engine speed and load. It mixes loops recorded at some
/// speeds, one bank for pulling and one for coasting, and lets the exhaust burble when the load falls off.
/// </summary>
public sealed partial class VehicleNoiseSynthesizer : Component
{
    /// <summary>RPM above idle, or more than before, from which the engine counts as revving.</summary>
    const float Revving = 75f;

    /// <summary>One loop: the engine speed it was recorded at, and what it gets on top of its bank's volume and pitch.</summary>
    public sealed record EngineAudioClipData(AudioClip AudioClip, int RpmValue, float VolumeOffset = 0f, float PitchOffset = 0f);

    // ---- Set by whoever places it ----

    /// <summary>In the order of their speeds. Without coasting loops the others sound all the time.</summary>
    public List<EngineAudioClipData> acceleratingSounds = [],
        deceleratingSounds = [];

    /// <summary>Every source made here takes its place in the room from this one.</summary>
    public AudioSource? audioSourceTemplate;
    public AudioGroup? mixer;
    public float masterVolume = 1f,
        idleVolume = 0.1f;

    /// <summary>The loudest that a bank gets; 0 for no limit.</summary>
    public float maxVolumeAcc = 0.4f,
        maxVolumeDcc = 0.1f;

    /// <summary>How much a bank's volume follows the load, 0 to 1, and the load that it has at least.</summary>
    public float loadVolumeAccChangerFactor = 1f,
        loadVolumeDccChangerFactor = 1f,
        loadVolumeChangerMinValue = 1f;

    /// <summary>Also a jump of the engine speed without load sounds like pulling.</summary>
    public bool autoBlip = true;

    /// <summary>RPM to either side of a loop's own speed in which it is at its loudest.</summary>
    public int rpm_deviation = 1000;

    /// <summary>Where the last loop has faded out.</summary>
    public float maximumTheoricalRPM = 10000f;

    /// <summary>Over the engine speed, 0 at idle and 1 at its highest.</summary>
    public AnimationCurve pitchCurve = AnimationCurve.Linear(0f, 0.6f, 1f, 1.2f),
        volumeCurve = AnimationCurve.Linear(0f, 0.5f, 1f, 1f);
    public float idlePitch = 1f,
        loadEffectivenessOnPitch = 1f,
        targetedShiftPitch,
        shiftPitchOsc,
        acPitchTrim,
        dcPitchTrim,
        rndmPitch;

    /// <summary>1/s.</summary>
    public float volTransitionTime = 20f,
        pitchTransitionTime = 20f,
        loadTransitionTime = 20f,
        acPitchTransitionTime = 20f,
        dcPitchTransitionTime = 20f;

    // ---- What it is told ----

    public float rpm { get; set; }

    /// <summary>0..1.</summary>
    public float load { get; set; }

    [Runtime]
    bool isOn,
        wasActivated;

    [Runtime]
    float maxRpm,
        idleRpm,
        lastRpm,
        heardLoad,
        finalPitch = 1f,
        finalAccVol,
        finalDecVol;

    [Runtime]
    Bank pulling = new([]),
        coasting = new([]);

    /// <summary>Makes the sources; once.</summary>
    public void Activate(float maxRpm, float idleRpm)
    {
        (this.maxRpm, this.idleRpm) = (maxRpm, idleRpm);
        if (acceleratingSounds.Count == 0)
            throw new InvalidOperationException("No Audios provided!");
        (pulling, coasting) = (Build(acceleratingSounds), Build(deceleratingSounds));
        ApplyAudioFilters();
        BuildBurbles();
        wasActivated = true;
    }

    public void TurnOn() => isOn = true;

    public void TurnOff() => isOn = false;

    protected override void OnEnabled() => StartRoutine(Run());

    protected override void OnDisabled()
    {
        isOn = false;
        StopAllRoutines();
        foreach (var source in Sources)
            if (source)
                source.Stop();
    }

    IEnumerator Run()
    {
        for (var wait = Wait.PhysicsStep; ; )
        {
            Step();
            yield return wait;
        }
    }

    void Step()
    {
        if (!wasActivated)
            return;
        // Who lifts off hears it at once.
        heardLoad = coasting.IsEmpty || load > 0f ? Follow(heardLoad, load, loadTransitionTime) : load;
        Mix();
        Burble();
        lastRpm = rpm;
    }

    /// <summary>0 at idle, 1 at the highest speed.</summary>
    float Revs => maxRpm == idleRpm ? 0f : Utility.Clamp01((rpm - idleRpm) / (maxRpm - idleRpm));

    static float Follow(float value, float target, float speed) => value + (target - value) * Utility.Clamp01(Time.Delta * speed);

    void Mix()
    {
        var revs = Revs;
        var basePitch = pitchCurve.Evaluate(revs);
        finalPitch = Follow(
            finalPitch,
            rpm > idleRpm + Revving ? basePitch + loadEffectivenessOnPitch * heardLoad : idlePitch,
            pitchTransitionTime
        );
        var pulls = coasting.IsEmpty || heardLoad > 0f || autoBlip && rpm > lastRpm + Revving;
        finalAccVol = Follow(finalAccVol, pulls ? 1f : 0f, volTransitionTime);
        finalDecVol = Follow(finalDecVol, pulls ? 0f : 1f, volTransitionTime);

        var volume = volumeCurve.Evaluate(revs) * masterVolume;
        var shift = shiftPitchOsc + targetedShiftPitch;
        Play(
            pulling,
            volume * finalAccVol * LoadFactor(loadVolumeAccChangerFactor),
            maxVolumeAcc,
            shift + finalPitch + acPitchTrim,
            acPitchTransitionTime
        );
        Play(
            coasting,
            volume * finalDecVol * LoadFactor(loadVolumeDccChangerFactor),
            maxVolumeDcc,
            shift + finalPitch - basePitch + dcPitchTrim,
            dcPitchTransitionTime
        );
    }

    float LoadFactor(float changer)
    {
        var least = MathF.Max(loadVolumeChangerMinValue, heardLoad);
        return least + (1f - least) * Utility.Clamp01(1f - changer);
    }

    void Play(Bank bank, float volume, float cap, float pitch, float pitchSpeed)
    {
        for (var i = 0; i < bank.Sounds.Count; i++)
        {
            var (source, sound) = (bank.Sources[i], bank.Sounds[i]);
            var share = isOn && rpm > 0f ? bank.ShareOf(i, rpm, rpm_deviation, maximumTheoricalRPM) : 0f;
            source.IsMuted = share <= 0f;
            if (source.IsMuted)
                continue;
            var loudness = volume * share;
            if (cap > 0f)
                loudness = Utility.Limit(loudness, rpm <= idleRpm ? MathF.Min(idleVolume, cap) : 0f, cap);
            // The loop's own offset is added after the smoothing, so that it doesn't pile up.
            bank.Pitches[i] = Follow(bank.Pitches[i], pitch, pitchSpeed);
            (source.Volume, source.Pitch) = (loudness + sound.VolumeOffset, bank.Pitches[i] + rndmPitch + sound.PitchOffset);
            if (!source.IsPlaying)
                source.Play();
            Colour(source);
        }
    }

    /// <summary>The loops of one bank, each with its source.</summary>
    sealed class Bank(List<EngineAudioClipData> sounds)
    {
        public readonly List<EngineAudioClipData> Sounds = sounds;
        public readonly AudioSource[] Sources = new AudioSource[sounds.Count];
        public readonly float[] Pitches = [.. sounds.Select(static _ => 1f)];

        public bool IsEmpty => Sounds.Count == 0;

        /// <summary>Each loop rises up to its own speed, stays, and falls while the next one rises; the first is there from rest.</summary>
        public float ShareOf(int index, float rpm, float deviation, float highest)
        {
            if (Sounds.Count == 1)
                return 1f;
            var (own, least, most) =
                index == 0
                    ? (0f, 0f, 0f)
                    : (Sounds[index].RpmValue, Sounds[index].RpmValue - deviation, Sounds[index].RpmValue + deviation);
            var end = index + 1 < Sounds.Count ? Sounds[index + 1].RpmValue + deviation : highest;
            return rpm < own ? Utility.InverseLerp(least, own, rpm)
                : rpm <= most ? 1f
                : 1f - Utility.InverseLerp(most, end, rpm);
        }
    }
}
