using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Determines once per frame how each source sounds at the listener. The device's thread mixes that into one stereo stream. If there are
/// more sounds than voices, the loudest are played.
/// </summary>
public sealed class SoundMixer
{
    public const int SampleRate = 48000;
    const float Inaudible = 0.001f;

    /// <summary>Cutoff, in Hz, above which a low-pass filter makes no audible difference.</summary>
    const float OpenCutoff = 19900f;

    const float SpeedOfSound = 343f;

    /// <summary>Time in which the sounds of the world fade out when game time stops, and back in when it continues.</summary>
    const float PauseFadeSeconds = 0.15f;

    /// <summary>Delay, in seconds, below which a sound that starts late still plays from its beginning.</summary>
    const float StartTolerance = 0.1f;

    readonly List<AudioSource> sources = [];
    readonly List<AudioListener> listeners = [];
    readonly List<ReverbZone> reverbZones = [];
    readonly List<OneShot> oneShots = [];
    readonly List<(float Loudness, Voice Voice)> candidates = [];

    /// <summary>ID of the sound that each voice played in the latest set.</summary>
    readonly long[] voiceIds = new long[VoiceSet.Size];

    readonly SoundRenderer device = new();

    // Triple buffering: one set is being written, one waits, one is being played.
    VoiceSet writing = new();
    VoiceSet waiting = new();
    VoiceSet playing = new();
    bool isFresh;
    readonly Lock swap = new();
    long lastId;
    SoundRecording? recording;
    volatile bool hasDevice;

    /// <summary>Whether a device or a recording is listening. Otherwise no samples need to be generated.</summary>
    internal bool IsHeard => hasDevice || recording is not null;

    /// <summary>Whether the player has turned the sound off, regardless of the volume.</summary>
    public bool IsOff { get; set; }

    /// <summary>Master volume.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>Second master volume, which fades the sound out and in while scenes change.</summary>
    internal float SceneVolume { get; set; } = 1f;

    /// <summary>Volume of the sounds that have a position. It fades to 0 while game time stands still.</summary>
    float worldVolume = 1f;

    /// <summary>Number of sounds being played.</summary>
    public int VoiceCount { get; private set; }

    public AudioListener? Listener => listeners.Count > 0 ? listeners[^1] : null;

    /// <summary>Fills the buffer with interleaved stereo samples. Called on the sound device's thread.</summary>
    /// <remarks>
    /// Both threads hold the lock only to swap two references. If it is taken, the device continues with its current set.
    /// </remarks>
    public void Fill(Span<float> stereo)
    {
        hasDevice = true;
        if (swap.TryEnter())
        {
            if (isFresh)
                (playing, waiting, isFresh) = (waiting, playing, false);
            swap.Exit();
        }
        device.Mix(playing, stereo);
    }

    /// <summary>Writes the sound from now on to a WAV file. This works without a device.</summary>
    public void Record(string path, float seconds) => recording = new SoundRecording(path, seconds);

    public bool IsRecording => recording is not null;

    internal void Add(AudioSource source) => sources.Add(source);

    internal void Remove(AudioSource source)
    {
        sources.Remove(source);
        for (var i = oneShots.Count - 1; i >= 0; i--)
            if (ReferenceEquals(oneShots[i].Source, source))
                oneShots.RemoveAt(i);
    }

    internal void Add(AudioListener listener) => listeners.Add(listener);

    internal void Remove(AudioListener listener) => listeners.Remove(listener);

    internal void Add(ReverbZone zone) => reverbZones.Add(zone);

    internal void Remove(ReverbZone zone) => reverbZones.Remove(zone);

    internal void PlayOnce(AudioSource source, AudioClip clip, float volume) => oneShots.Add(new(source, clip, volume, ++lastId));

    /// <summary>Called once per frame, after everything has moved.</summary>
    internal void Update(float seconds)
    {
        var ears = Ears.Of(Listener, seconds);
        worldVolume = Math.Clamp(worldVolume + (Time.Scale > 0f ? seconds : -seconds) / PauseFadeSeconds, 0f, 1f);
        candidates.Clear();

        foreach (var source in sources)
        {
            var heard = source.IsHeard || HasOneShot(source) ? Hear(source, ears, seconds) : default;
            if (source.IsPlaying)
            {
                if (source is { IsHeard: true, Clip: { } clip })
                    AddCandidate(source, clip, source.Number * 1_000_000L + source.PlayNumber, source.PlayTime, source.Loops, heard, 1f);
                source.Advance(seconds);
            }
            for (var i = 0; i < oneShots.Count; i++)
            {
                var shot = oneShots[i];
                if (!ReferenceEquals(shot.Source, source))
                    continue;
                AddCandidate(source, shot.Clip, -shot.Id, (float)shot.Time, false, heard, shot.Volume);
                oneShots[i] = shot with { Time = shot.Time + seconds * MathF.Max(source.Pitch, 0f) };
            }
        }
        oneShots.RemoveAll(static s => s.Time >= s.Clip.Seconds);
        var published = Publish(ears.LowPass, EchoAt(ears.Position));

        if (recording is null)
            return;
        recording.Add(published, seconds);
        if (recording.IsDone)
            recording = null;
    }

    bool HasOneShot(AudioSource source)
    {
        foreach (var shot in oneShots)
            if (ReferenceEquals(shot.Source, source))
                return true;
        return false;
    }

    Heard Hear(AudioSource source, in Ears ears, float seconds)
    {
        float volume;
        if (IsOff || source.IsMuted)
            volume = 0f;
        else
            volume =
                source.Volume
                * Volume
                * SceneVolume
                * (source.Group ? source.Group.TotalVolume : 1f)
                * (source.SpatialBlend > 0f ? worldVolume : 1f);
        if (volume < Inaudible)
        {
            source.Motion = default;
            return default;
        }
        var position = source.Transform.Position;
        var moved = source.Motion.Follow(position, seconds);
        if (source.SpatialBlend <= 0f)
            return new(volume, volume, 1f);

        var offset = position - ears.Position;
        var distance = offset.Length();
        var falloff = FalloffOf(source, distance);
        var side = distance > 0.01f ? Vector3.Dot(offset / distance, ears.Right) * Math.Clamp(distance / source.MinDistance, 0f, 1f) : 0f;
        var angle = (side * 0.85f + 1f) * (MathF.PI / 4f);
        var blend = Math.Clamp(source.SpatialBlend, 0f, 1f);
        var left = volume * (1f - blend + blend * falloff * MathF.Cos(angle) * 1.41421356f);
        var right = volume * (1f - blend + blend * falloff * MathF.Sin(angle) * 1.41421356f);

        var toward = distance > 0.01f ? Vector3.Dot(ears.Velocity - moved, offset / distance) : 0f;
        var doppler = 1f + Math.Clamp(toward / SpeedOfSound, -0.5f, 1f) * source.DopplerLevel * blend;
        return new(left, right, doppler);
    }

    static float FalloffOf(AudioSource source, float distance)
    {
        var rest = source.MaxDistance - distance;
        if (source.FadesEvenly)
            return Math.Clamp(rest / MathF.Max(source.MaxDistance - source.MinDistance, 0.01f), 0f, 1f);
        // Fade out over the last fifth of the distance, so that no sound ends abruptly.
        return source.MinDistance / MathF.Max(distance, source.MinDistance) * Math.Clamp(rest / (source.MaxDistance * 0.2f), 0f, 1f);
    }

    void AddCandidate(AudioSource source, AudioClip clip, long id, float time, bool loops, in Heard heard, float volume)
    {
        var (left, right) = (heard.Left * volume, heard.Right * volume);
        if (left + right < Inaudible || !IsReady(clip))
            return;
        var next = id > 0 && source.Next is { } follower && IsReady(follower) ? follower.Samples : null;
        var voice = new Voice
        {
            Id = id,
            Samples = clip.Samples,
            Next = next,
            Channels = clip.Channels,
            Loops = loops,
            Beat = loops ? source.Beat : 0,
            Cycles = clip.Cycles,
            StartFrame = time < StartTolerance ? 0 : time * clip.SampleRate,
            Left = left,
            Right = right,
            Echoes = source.SpatialBlend > 0f,
            Rate = MathF.Max(source.Pitch, 0f) * heard.Doppler * clip.SampleRate / SampleRate,
        };
        // An index avoids an enumerator for each of a hundred voices in every frame.
        var components = source.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not AudioFilter { Enabled: true } filter)
                continue;
            switch (filter)
            {
                case LowPassFilter low when low.Cutoff < OpenCutoff:
                    voice.LowPass = low.Cutoff;
                    voice.Resonance = low.Resonance;
                    break;
                case HighPassFilter high:
                    voice.HighPass = high.Cutoff;
                    break;
                case DistortionFilter distortion:
                    voice.Distortion = distortion.Level;
                    break;
                case EchoFilter echo:
                    voice.EchoLines = echo.Lines;
                    voice.EchoDelay = Math.Clamp((int)(echo.Delay * SampleRate), 1, EchoFilter.LineLength - 1);
                    voice.EchoDecay = Math.Clamp(echo.Decay, 0f, 0.95f);
                    break;
                case ChorusFilter chorus:
                    voice.ChorusDepth = chorus.Depth;
                    voice.ChorusRate = chorus.Rate;
                    voice.ChorusMix = chorus.Mix;
                    break;
            }
        }
        candidates.Add((left + right, voice));
    }

    bool IsReady(AudioClip clip)
    {
        if (clip.IsLoaded)
            return clip.Samples.Length > 0;
        if (recording is not null)
            clip.Finish();
        else if (hasDevice)
            clip.Prepare();
        return clip.IsLoaded;
    }

    /// <summary>Returns the loudest reverb at the listener's position.</summary>
    (float Level, float Seconds) EchoAt(Vector3 ears)
    {
        var loudest = default((float Level, float Seconds));
        foreach (var zone in reverbZones)
        {
            var level = zone.LevelAt(Vector3.Distance(ears, zone.Transform.Position));
            if (level > loudest.Level)
                loudest = (level, zone.Seconds);
        }
        return loudest;
    }

    /// <summary>Passes the voices to the device's thread. A sound keeps its voice for as long as it is heard.</summary>
    VoiceSet Publish(float lowPass, (float Level, float Seconds) echo)
    {
        if (candidates.Count > VoiceSet.Size)
        {
            candidates.Sort(static (a, b) => b.Loudness.CompareTo(a.Loudness));
            candidates.RemoveRange(VoiceSet.Size, candidates.Count - VoiceSet.Size);
        }
        VoiceCount = candidates.Count;

        Array.Clear(writing.Voices);
        writing.LowPass = lowPass;
        (writing.Echo, writing.EchoSeconds) = echo;
        for (var i = candidates.Count - 1; i >= 0; i--)
        {
            var index = IndexOf(voiceIds, candidates[i].Voice.Id);
            if (index < 0)
                continue;
            writing.Voices[index] = candidates[i].Voice;
            candidates.RemoveAt(i);
        }
        var free = 0;
        foreach (var (_, voice) in candidates)
        {
            while (writing.Voices[free].Id != 0)
                free++;
            writing.Voices[free] = voice;
        }
        for (var i = 0; i < VoiceSet.Size; i++)
            voiceIds[i] = writing.Voices[i].Id;

        var published = writing;
        lock (swap)
            (writing, waiting, isFresh) = (waiting, writing, true);
        return published;
    }

    static int IndexOf(long[] ids, long id)
    {
        for (var i = 0; i < ids.Length; i++)
            if (ids[i] == id)
                return i;
        return -1;
    }

    readonly record struct Heard(float Left, float Right, float Doppler);

    readonly record struct Ears(Vector3 Position, Vector3 Right, Vector3 Velocity, float LowPass)
    {
        public static Ears Of(AudioListener? listener, float seconds)
        {
            if (listener is null)
                return new(default, Vector3.UnitX, default, 0f);
            var position = listener.Transform.Position;
            var velocity = listener.Motion.Follow(position, seconds);
            var filter = listener.GetComponent<LowPassFilter>();
            return new(
                position,
                listener.Transform.Right,
                velocity,
                filter is { Enabled: true, Cutoff: < OpenCutoff } ? filter.Cutoff : 0f
            );
        }
    }

    /// <param name="Time">Position in the clip, in seconds.</param>
    readonly record struct OneShot(AudioSource Source, AudioClip Clip, float Volume, long Id, double Time = 0.0);
}
