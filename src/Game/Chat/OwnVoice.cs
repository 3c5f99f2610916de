namespace ZarnStudios;

/// <summary>
/// Records the player's microphone to measure its level, and to let the player hear their own voice with an effect. The microphone is only
/// open while at least one of the two is needed.
/// </summary>
public sealed class OwnVoice : Component
{
    /// <summary>Low, to avoid feedback from loudspeakers.</summary>
    const float Loudness = 0.3f;

    /// <summary>Delay between recording and playback, in seconds.</summary>
    const float LatencySeconds = 0.12f;

    /// <summary>Deviation from the intended playback delay, in seconds, above which the delay is corrected.</summary>
    const float MaxDriftSeconds = 0.06f;

    const float LevelFactor = 4f;

    [Authored]
    public ChatVoice Voice = null!;

    /// <summary>Ring buffer for one second of sound.</summary>
    [Runtime]
    readonly AudioClip loop = new("Own voice", new float[SoundMixer.SampleRate]);

    [Runtime]
    readonly float[] recorded = new float[SoundMixer.SampleRate / 4];

    [Runtime]
    IMicrophone? microphone;

    [Runtime]
    int writeAt;

    /// <summary>Empty for the default microphone.</summary>
    [Runtime]
    public string Device
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Close();
            }
        }
    } = "";

    /// <summary>Multiplier for the microphone's volume.</summary>
    [Runtime]
    public float Gain { get; set; } = 1f;

    /// <summary>Whether <see cref="Level"/> is needed.</summary>
    [Runtime]
    public bool IsMetered { get; set; }

    [Runtime]
    public AudioTapsManager.Effects Effect { get; set; }

    /// <summary>Current loudness of the player's voice, 0 to 1. 0 without a microphone.</summary>
    [Runtime]
    public float Level { get; private set; }

    public bool HasFailed => microphone is { HasFailed: true };

    protected override void OnDisabled() => Close();

    protected override void OnFrame()
    {
        var isHeard = Effect != AudioTapsManager.Effects.None;
        if (!isHeard && !IsMetered)
        {
            Close();
            return;
        }
        if (microphone is null && !Open())
            return;
        var samples = recorded.AsSpan(0, microphone!.Read(recorded));
        foreach (ref var sample in samples)
            sample *= Gain;
        if (samples.Length > 0)
            Level = LevelOf(samples);
        else if (HasFailed)
            Level = 0f;
        Play(samples, isHeard);
    }

    bool Open()
    {
        var microphones = Game.Current.Outside.Microphones;
        if (microphones.Names.Count == 0)
            return false;
        microphone = microphones.Open(microphones.Names.Contains(Device) ? Device : microphones.Names[0]);
        return microphone is not null;
    }

    /// <summary>Closes the microphone. If it's still needed, the next frame opens it again.</summary>
    public void Close()
    {
        microphone?.Dispose();
        microphone = null;
        Level = 0f;
        if (Voice && Voice.Source.IsPlaying)
            Voice.Source.Stop();
    }

    static float LevelOf(ReadOnlySpan<float> samples)
    {
        var sum = 0f;
        foreach (var sample in samples)
            sum += sample * sample;
        return MathF.Min(MathF.Sqrt(sum / samples.Length) * LevelFactor, 1f);
    }

    void Play(ReadOnlySpan<float> samples, bool isHeard)
    {
        var source = Voice.Source;
        if (!isHeard)
        {
            if (source.IsPlaying)
                source.Stop();
            return;
        }
        Voice.Effect = Effect;
        if (!source.IsPlaying)
        {
            Array.Clear(loop.Samples);
            source.Clip = loop;
            source.Loops = true;
            source.Volume = Loudness;
            source.Play();
        }
        var ring = loop.Samples;
        var playing = (int)(source.PlayTime * SoundMixer.SampleRate);
        var ahead = (writeAt - playing + ring.Length) % ring.Length / (float)SoundMixer.SampleRate;
        if (MathF.Abs(ahead - LatencySeconds) > MaxDriftSeconds)
            writeAt = (playing + (int)(LatencySeconds * SoundMixer.SampleRate)) % ring.Length;
        foreach (var sample in samples)
        {
            ring[writeAt] = sample;
            writeAt = (writeAt + 1) % ring.Length;
        }
        // Clear the next part of the buffer. Otherwise, old sound would be repeated when the microphone goes silent.
        for (var i = 0; i < ring.Length / 4; i++)
            ring[(writeAt + i) % ring.Length] = 0f;
    }
}
