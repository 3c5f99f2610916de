using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Plays a clip at its object's position. Playback advances with the game's frames, not with the sound device, so it is the same without a
/// sound card.
/// </summary>
public sealed class AudioSource : Component
{
    [Runtime]
    double playTime;

    [Runtime]
    bool isPaused;

    [Runtime]
    float delay;
    float volume = 1f;

    [Runtime]
    internal HeardMotion Motion;

    /// <summary>Changes whenever playback starts, jumps or resumes, so that the mixer restarts the voice.</summary>
    [Runtime]
    internal int PlayNumber;

    public AudioClip? Clip { get; set; }

    /// <summary>Clip that follows without a gap when the current one ends. It must have the same channel count and sample rate.</summary>
    [Runtime]
    public AudioClip? Next { get; set; }
    public AudioGroup? Group { get; set; }
    public bool Loops { get; set; }
    public bool PlaysOnStart { get; set; }

    /// <summary>0 to 1.</summary>
    public float Volume
    {
        get => volume;
        set => volume = Math.Clamp(value, 0f, 1f);
    }

    /// <summary>Playback speed; 1 is the clip's original pitch.</summary>
    public float Pitch { get; set; } = 1f;

    public bool IsMuted { get; set; }

    /// <summary>
    /// How much the object's position affects the sound: at 0, the sound is the same everywhere; at 1, all of it comes from that position.
    /// </summary>
    public float SpatialBlend { get; set; }

    /// <summary>Distance, in meters, up to which the sound has its full volume.</summary>
    public float MinDistance { get; set; } = 1f;

    /// <summary>Distance, in meters, beyond which the sound is silent.</summary>
    public float MaxDistance { get; set; } = 500f;

    /// <summary>
    /// Whether the volume falls linearly from <see cref="MinDistance"/> to <see cref="MaxDistance"/>. Otherwise it halves whenever the
    /// distance doubles, and fades out near the end.
    /// </summary>
    public bool FadesEvenly { get; set; }

    /// <summary>Number that identifies the beat of a loop. Loops with the same beat are kept in phase; 0 is for none.</summary>
    public int Beat { get; set; }
    public float DopplerLevel { get; set; } = 1f;

    [Runtime]
    public bool IsPlaying { get; private set; }

    /// <summary>Position in the clip, in seconds.</summary>
    public float PlayTime
    {
        get => (float)playTime;
        set
        {
            playTime = Math.Max(value, 0f);
            PlayNumber++;
        }
    }

    internal bool IsHeard => IsPlaying && delay <= 0f;

    /// <summary>Plays the clip from the beginning.</summary>
    public void Play() => PlayDelayed(0f);

    public void PlayDelayed(float seconds)
    {
        if (!Clip || !IsActiveAndEnabled)
            return;
        IsPlaying = true;
        isPaused = false;
        delay = seconds;
        PlayTime = 0f;
    }

    /// <summary>Pauses the clip. Its position is kept, even while the source is disabled.</summary>
    public void Pause()
    {
        isPaused |= IsPlaying;
        IsPlaying = false;
    }

    /// <summary>Resumes where the clip was paused.</summary>
    public void UnPause()
    {
        if (!isPaused || !Clip || !IsActiveAndEnabled)
            return;
        IsPlaying = true;
        isPaused = false;
        PlayNumber++;
    }

    public void Stop()
    {
        IsPlaying = isPaused = false;
        playTime = 0;
    }

    /// <summary>Plays a clip on top of whatever is already playing.</summary>
    public void PlayOnce(AudioClip? clip, float volume = 1f)
    {
        if (clip && IsActiveAndEnabled)
            Game.Current.Sound.PlayOnce(this, clip, volume);
    }

    protected internal override void OnEnabled()
    {
        Game.Current.Sound.Add(this);
        if (PlaysOnStart)
            Play();
    }

    protected internal override void OnDisabled()
    {
        if (!isPaused)
            Stop();
        Motion = default;
        Game.Current.Sound.Remove(this);
    }

    internal void Advance(float seconds)
    {
        if (!Clip)
        {
            Stop();
            return;
        }
        if (delay > 0f)
        {
            delay -= seconds;
            return;
        }
        playTime += seconds * MathF.Max(Pitch, 0f);
        if (playTime < Clip.Seconds)
            return;
        if (Next)
        {
            playTime -= Clip.Seconds;
            Clip = Next;
            Next = null;
        }
        else if (Loops)
            playTime %= Math.Max(Clip.Seconds, 1e-3);
        else
            Stop();
    }
}
