namespace ZarnEngine;

public partial class AudioClip
{
    /// <summary>Generates at most two clips at once, to leave processor time for the frame and for other loads.</summary>
    static readonly TaskFactory Makers = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, 2).ConcurrentScheduler);

    readonly Func<float[]>? make;
    readonly Lock loading = new();
    int users;
    volatile bool isQueued;

    /// <summary>Creates a clip whose samples are generated on demand.</summary>
    /// <param name="length">Samples per channel.</param>
    /// <param name="make">Generates the samples. Runs on a background thread.</param>
    public AudioClip(string name, int length, Func<float[]> make, int channels = 1, int sampleRate = 48000)
        : this(name, [], channels, sampleRate)
    {
        this.make = make;
        Length = length;
        samples = null;
    }

    public bool IsLoaded => Volatile.Read(ref samples) is not null;

    /// <summary>
    /// Generates the samples in the background if a sound device or a recording can play them. Every call needs a matching
    /// <see cref="Unload"/>.
    /// </summary>
    public void Load()
    {
        users++;
        if (Game.Current.Sound.IsHeard)
            Prepare();
    }

    /// <summary>Frees generated samples once the last user has unloaded the clip.</summary>
    public void Unload()
    {
        if (--users > 0 || make is null)
            return;
        lock (loading)
            samples = null;
    }

    /// <summary>Generates the samples in the background.</summary>
    internal void Prepare()
    {
        if (IsLoaded || isQueued)
            return;
        isQueued = true;
        Makers.StartNew(Finish);
    }

    /// <summary>
    /// Generates the samples on the current thread. Recordings call this directly, because they must not depend on the machine's speed.
    /// </summary>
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
