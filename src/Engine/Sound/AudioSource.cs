namespace ZarnEngine;

/// <summary>Plays a clip where its object is.</summary>
public sealed class AudioSource : Component
{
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
    public float MaxDistance { get; set; } = 500f;
    public float DopplerLevel { get; set; } = 1f;
    /// <summary>Seconds into the clip.</summary>
    public float PlayTime { get; set; }
    public bool IsPlaying { get; private set; }

    public void Play() => IsPlaying = Clip;
    public void Pause() => IsPlaying = false;
    public void Stop() => IsPlaying = false;
    /// <summary>Over whatever it plays already.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1f) { }
}
