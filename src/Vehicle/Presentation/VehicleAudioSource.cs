using System.Collections;

namespace Rigwork;

/// <summary>A sound of the car. Its source is disabled while silent.</summary>
public partial class VehicleAudioSource : ToolkitBehaviour
{
    public AudioSource? source;

    /// <summary>Position in the clip, in seconds, at which <see cref="Resume"/> begins.</summary>
    internal float StartsAt;

    protected override void OnCreated()
    {
        if (!source)
            source = GetComponent<AudioSource>();
    }

    public void PlayAndEnable()
    {
        if (!source)
            return;
        source.Enabled = true;
        source.Play();
    }

    public void UnPauseAndEnable()
    {
        if (!source)
            return;
        source.Enabled = true;
        source.UnPause();
    }

    public void PauseAndDisable()
    {
        if (!source)
            return;
        source.Pause();
        source.Enabled = false;
    }

    public void StopAndDisable()
    {
        if (!source)
            return;
        source.Stop();
        source.Enabled = false;
    }

    /// <summary>Continues where the sound was paused, or starts it.</summary>
    internal void Resume()
    {
        if (!source || source.IsPlaying)
            return;
        if (source.PlayTime > 0f)
            UnPauseAndEnable();
        else
        {
            PlayAndEnable();
            source.PlayTime = StartsAt;
        }
    }

    internal void PauseIfPlaying()
    {
        if (source && source.IsPlaying)
            PauseAndDisable();
    }

    internal void StopIfPlaying()
    {
        if (source && source.IsPlaying)
            StopAndDisable();
    }

    internal void StartIfSilent()
    {
        if (source && !source.IsPlaying)
            PlayAndEnable();
    }

    public void PlayOnceAndDisable() => PlayOnceDelayedAndDisable(0f);

    /// <summary>Plays the clip once, even if it loops. The delay is in seconds of game time.</summary>
    public void PlayOnceDelayedAndDisable(float delay)
    {
        StopAllRoutines();
        if (source)
            StartRoutine(PlayOnceAndDisableCoroutine(source, delay));
    }

    static IEnumerator PlayOnceAndDisableCoroutine(AudioSource source, float delay)
    {
        if (!source.Clip)
            yield break;
        source.Enabled = true;
        if (delay > 0f)
            yield return Wait.Seconds(delay);
        source.Play();
        yield return null;

        var loops = source.Loops;
        source.Loops = false;
        while (source.IsPlaying)
            yield return null;
        source.Loops = loops;
        source.Enabled = false;
    }
}
