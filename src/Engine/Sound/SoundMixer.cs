using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Works out once per frame what each source sounds like at the listener, and hands that to the device's thread, which
/// mixes it into one stereo stream. The loudest sounds win; silent ones take no voice.
/// </summary>
public sealed class SoundMixer
{
    public const int SampleRate = 48000;
    const float Inaudible = 0.001f;

    /// <summary>Hz; a low-pass from here on up changes nothing that is heard.</summary>
    const float OpenCutoff = 19900f;
    const float SpeedOfSound = 343f;

    /// <summary>In which the world falls silent when its time stands still, and comes back.</summary>
    const float HushSeconds = 0.15f;

    /// <summary>A device that looks late still plays the beginning.</summary>
    const float StartTolerance = 0.1f;

    readonly List<AudioSource> sources = [];
    readonly List<AudioListener> listeners = [];
    readonly List<ReverbZone> rooms = [];
    readonly List<OneShot> oneShots = [];
    readonly List<(float Loudness, Voice Voice)> candidates = [];

    /// <summary>The sound in each voice of the last set.</summary>
    readonly long[] placed = new long[VoiceSet.Size];
    readonly SoundRenderer device = new();

    // Three sets take turns: one is written, one waits, one is played.
    VoiceSet writing = new(),
        waiting = new(),
        playing = new();
    bool isFresh;
    readonly Lock swap = new();
    long lastId;
    SoundRecording? recording;
    volatile bool hasDevice;

    /// <summary>By somebody at the device or by a recording; else no sound needs to be made.</summary>
    internal bool IsHeard => hasDevice || recording is not null;

    /// <summary>The player wants to hear nothing, whatever the volume.</summary>
    public bool IsOff { get; set; }

    /// <summary>The loudness of all sound.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>The same, while scenes change.</summary>
    internal float Openness { get; set; } = 1f;

    /// <summary>How loud all is that has a place in the world: nothing goes on there while time stands still.</summary>
    float worldShare = 1f;

    /// <summary>How many sounds are heard now.</summary>
    public int VoiceCount { get; private set; }

    public AudioListener? Listener => listeners.Count > 0 ? listeners[^1] : null;

    /// <summary>
    /// Called on the sound device's thread, with left and right taking turns. The lock is held on either side only to
    /// swap two references; when it is taken, the device goes on with what it has.
    /// </summary>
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

    /// <summary>Writes what is heard from now on to a WAV file, without any device.</summary>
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

    internal void Add(ReverbZone room) => rooms.Add(room);

    internal void Remove(ReverbZone room) => rooms.Remove(room);

    internal void PlayOnce(AudioSource source, AudioClip clip, float volume) => oneShots.Add(new(source, clip, volume, ++lastId));

    /// <summary>Once per frame, after everything has moved.</summary>
    internal void Update(float seconds)
    {
        var ears = Ears.Of(Listener, seconds);
        worldShare = Math.Clamp(worldShare + (Time.Scale > 0f ? seconds : -seconds) / HushSeconds, 0f, 1f);
        candidates.Clear();

        foreach (var source in sources)
        {
            var heard = source.IsHeard || HasOneShot(source) ? Hear(source, ears, seconds) : default;
            if (source.IsPlaying)
            {
                if (source is { IsHeard: true, Clip: { } clip })
                    Offer(source, clip, source.Number * 1_000_000L + source.PlayNumber, source.PlayTime, source.Loops, heard, 1f);
                source.Advance(seconds);
            }
            for (var i = 0; i < oneShots.Count; i++)
            {
                var shot = oneShots[i];
                if (!ReferenceEquals(shot.Source, source))
                    continue;
                Offer(source, shot.Clip, -shot.Id, (float)shot.Time, false, heard, shot.Volume);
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
        var volume =
            IsOff || source.IsMuted
                ? 0f
                : source.Volume
                    * Volume
                    * Openness
                    * (source.Group ? source.Group.TotalVolume : 1f)
                    * (source.SpatialBlend > 0f ? worldShare : 1f);
        if (volume < Inaudible)
        {
            source.Motion = default;
            return default;
        }
        var position = source.Transform.Position;
        var moved = source.Motion.Follow(position, seconds);
        if (source.SpatialBlend <= 0f)
            return new(volume, volume, 1f);

        var way = position - ears.Position;
        var distance = way.Length();
        var falloff = FalloffOf(source, distance);
        var side = distance > 0.01f ? Vector3.Dot(way / distance, ears.Right) * Math.Clamp(distance / source.MinDistance, 0f, 1f) : 0f;
        var angle = (side * 0.85f + 1f) * (MathF.PI / 4f);
        var blend = Math.Clamp(source.SpatialBlend, 0f, 1f);
        var left = volume * (1f - blend + blend * falloff * MathF.Cos(angle) * 1.41421356f);
        var right = volume * (1f - blend + blend * falloff * MathF.Sin(angle) * 1.41421356f);

        var towards = distance > 0.01f ? Vector3.Dot(ears.Velocity - moved, way / distance) : 0f;
        var doppler = 1f + Math.Clamp(towards / SpeedOfSound, -0.5f, 1f) * source.DopplerLevel * blend;
        return new(left, right, doppler);
    }

    static float FalloffOf(AudioSource source, float distance)
    {
        var rest = source.MaxDistance - distance;
        if (source.FadesEvenly)
            return Math.Clamp(rest / MathF.Max(source.MaxDistance - source.MinDistance, 0.01f), 0f, 1f);
        // The last fifth of the way fades to nothing, so that no sound ends with a step.
        return source.MinDistance / MathF.Max(distance, source.MinDistance) * Math.Clamp(rest / (source.MaxDistance * 0.2f), 0f, 1f);
    }

    void Offer(AudioSource source, AudioClip clip, long id, float time, bool loops, in Heard heard, float volume)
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
        // By index: an enumerator for each of a hundred voices would be a lot in every frame.
        var components = source.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not AudioFilter { Enabled: true } filter)
                continue;
            switch (filter)
            {
                case LowPassFilter low when low.Cutoff < OpenCutoff:
                    (voice.LowPass, voice.Resonance) = (low.Cutoff, low.Resonance);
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
                    (voice.ChorusDepth, voice.ChorusRate, voice.ChorusMix) = (chorus.Depth, chorus.Rate, chorus.Mix);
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

    /// <summary>The echo of the room that answers loudest there.</summary>
    (float Level, float Seconds) EchoAt(Vector3 ears)
    {
        var loudest = default((float Level, float Seconds));
        foreach (var room in rooms)
        {
            var level = room.LevelAt(Vector3.Distance(ears, room.Transform.Position));
            if (level > loudest.Level)
                loudest = (level, room.Seconds);
        }
        return loudest;
    }

    /// <summary>A sound keeps its place among the voices for as long as it is heard.</summary>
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
            var place = PlaceOf(placed, candidates[i].Voice.Id);
            if (place < 0)
                continue;
            writing.Voices[place] = candidates[i].Voice;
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
            placed[i] = writing.Voices[i].Id;

        var published = writing;
        lock (swap)
            (writing, waiting, isFresh) = (waiting, writing, true);
        return published;
    }

    static int PlaceOf(long[] ids, long id)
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

    /// <param name="Time">Seconds into the clip.</param>
    readonly record struct OneShot(AudioSource Source, AudioClip Clip, float Volume, long Id, double Time = 0.0);
}
