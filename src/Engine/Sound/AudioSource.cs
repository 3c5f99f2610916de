using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Plays a clip where its object is. Its state follows the game's time, not the device's: it is the same with a sound
/// card and without.
/// </summary>
public sealed class AudioSource : Component
{
    [Runtime] double playTime;
    [Runtime] internal Vector3 LastPosition;
    [Runtime] internal bool HasLastPosition;
    /// <summary>A new number for each start or jump, so that the mixer follows.</summary>
    [Runtime] internal int PlayNumber;

    public AudioClip? Clip { get; set; }
    public AudioGroup? Group { get; set; }
    public bool Loops { get; set; }
    public bool PlaysOnStart { get; set; }
    public float Volume { get; set; } = 1f;
    /// <summary>1 is the clip's own.</summary>
    public float Pitch { get; set; } = 1f;
    public bool IsMuted { get; set; }
    /// <summary>0 is heard the same everywhere, 1 from its place.</summary>
    public float SpatialBlend { get; set; }
    /// <summary>Full volume up to here, metres.</summary>
    public float MinDistance { get; set; } = 1f;
    /// <summary>Silent from here on, metres.</summary>
    public float MaxDistance { get; set; } = 500f;
    public float DopplerLevel { get; set; } = 1f;
    [Runtime] public bool IsPlaying { get; private set; }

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

    /// <summary>From the beginning, or from where it was paused.</summary>
    public void Play()
    {
        if (!Clip || !IsActiveAndEnabled) return;
        IsPlaying = true;
        PlayNumber++;
    }

    public void Pause() => IsPlaying = false;

    public void Stop()
    {
        IsPlaying = false;
        playTime = 0;
    }

    /// <summary>Over whatever it plays already.</summary>
    public void PlayOnce(AudioClip? clip, float volume = 1f)
    {
        if (clip && IsActiveAndEnabled) Game.Current.Sound.PlayOnce(this, clip, volume);
    }

    protected internal override void OnEnabled()
    {
        Game.Current.Sound.Add(this);
        if (PlaysOnStart) Play();
    }

    protected internal override void OnDisabled()
    {
        Stop();
        Game.Current.Sound.Remove(this);
    }

    internal void Advance(float seconds)
    {
        if (!Clip) { Stop(); return; }
        playTime += seconds * MathF.Max(Pitch, 0f);
        if (playTime < Clip.Seconds) return;
        if (Loops) playTime %= Math.Max(Clip.Seconds, 1e-3);
        else Stop();
    }
}
