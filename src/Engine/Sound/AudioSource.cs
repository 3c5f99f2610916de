using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Plays a clip where its object is. Its state follows the game's time, not the device's: it is the same with a sound
/// card and without.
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

    /// <summary>A new number for each start or jump, so that the mixer follows.</summary>
    [Runtime]
    internal int PlayNumber;

    public AudioClip? Clip { get; set; }

    /// <summary>Takes the clip's place without a gap when that has ended; of the same channels and rate.</summary>
    [Runtime]
    public AudioClip? Next { get; set; }
    public AudioGroup? Group { get; set; }
    public bool Loops { get; set; }
    public bool PlaysOnStart { get; set; }

    /// <summary>0..1.</summary>
    public float Volume
    {
        get => volume;
        set => volume = Math.Clamp(value, 0f, 1f);
    }

    /// <summary>1 is the clip's own.</summary>
    public float Pitch { get; set; } = 1f;
    public bool IsMuted { get; set; }

    /// <summary>0 is heard the same everywhere, 1 from its place.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>Full volume up to here, metres.</summary>
    public float MinDistance { get; set; } = 1f;

    /// <summary>Silent from here on, metres.</summary>
    public float MaxDistance { get; set; } = 500f;

    /// <summary>Fades evenly between the two distances; else by half with each doubling.</summary>
    public bool FadesEvenly { get; set; }

    /// <summary>Loops of one beat, other than 0, run in step with each other, cycle by cycle.</summary>
    public int Beat { get; set; }
    public float DopplerLevel { get; set; } = 1f;

    [Runtime]
    public bool IsPlaying { get; private set; }

    /// <summary>Seconds into the clip.</summary>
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

    /// <summary>From the beginning.</summary>
    public void Play() => PlayDelayed(0f);

    public void PlayDelayed(float seconds)
    {
        if (!Clip || !IsActiveAndEnabled)
            return;
        (IsPlaying, isPaused, delay) = (true, false, seconds);
        PlayTime = 0f;
    }

    /// <summary>Keeps its place, also while the source is switched off.</summary>
    public void Pause()
    {
        isPaused |= IsPlaying;
        IsPlaying = false;
    }

    /// <summary>Goes on where it was paused.</summary>
    public void UnPause()
    {
        if (!isPaused || !Clip || !IsActiveAndEnabled)
            return;
        (IsPlaying, isPaused) = (true, false);
        PlayNumber++;
    }

    public void Stop()
    {
        IsPlaying = isPaused = false;
        playTime = 0;
    }

    /// <summary>Over whatever it plays already.</summary>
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
            (Clip, Next) = (Next, null);
        }
        else if (Loops)
            playTime %= Math.Max(Clip.Seconds, 1e-3);
        else
            Stop();
    }
}
