namespace ZarnEngine;

public partial class AudioClip
{
    /// <summary>A few at a time: the frame and other loads need the processor, too.</summary>
    static readonly TaskFactory Makers = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, 2).ConcurrentScheduler);

    readonly Func<float[]>? make;
    readonly Lock loading = new();
    int users;
    volatile bool isQueued;

    /// <summary>
    /// Made when it is needed; <paramref name="make"/> runs on another thread and gives as many samples for each channel.
    /// </summary>
    public AudioClip(string name, int length, Func<float[]> make, int channels = 1, int sampleRate = 48000)
        : this(name, [], channels, sampleRate)
    {
        (this.make, Length) = (make, length);
        samples = null;
    }

    public bool IsLoaded => Volatile.Read(ref samples) is not null;

    /// <summary>Makes it in the background if anybody listens. Each call asks for one of <see cref="Unload"/>.</summary>
    public void Load()
    {
        users++;
        if (Game.Current.Sound.IsHeard)
            Prepare();
    }

    /// <summary>Its memory is free when the last user has left.</summary>
    public void Unload()
    {
        if (--users > 0 || make is null)
            return;
        lock (loading)
            samples = null;
    }

    /// <summary>In the background.</summary>
    internal void Prepare()
    {
        if (IsLoaded || isQueued)
            return;
        isQueued = true;
        Makers.StartNew(Finish);
    }

    /// <summary>At once, for a recording: that must not depend on the machine's speed.</summary>
    internal void Finish()
    {
        lock (loading)
        {
            try
            {
                samples ??= make!();
            }
            catch (Exception e)
            {
                samples = [];
                Log.Error($"The sound \"{Name}\" can't be made: {e}");
            }
            isQueued = false;
        }
    }
}
