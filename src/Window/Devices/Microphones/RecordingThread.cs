using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// A microphone that a thread of its own listens to, because the system's call waits for the sound. The device is opened, used and
/// closed on that thread alone.
/// </summary>
abstract class RecordingThread : IMicrophone
{
    /// <summary>Samples at once: 10 ms.</summary>
    protected const int Block = SoundMixer.SampleRate / 100;

    readonly float[] ring = new float[SoundMixer.SampleRate / 2];
    readonly ManualResetEvent isOver = new(false);

    /// <summary>Samples ever written and read.</summary>
    long written,
        read;
    volatile bool hasFailed;

    public bool HasFailed => hasFailed;

    protected void Start(string name) => new Thread(Record) { IsBackground = true, Name = name }.Start();

    void Record()
    {
        try
        {
            hasFailed = !Listen();
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            hasFailed = true;
        }
    }

    /// <summary>Until <see cref="Waits"/> is false; false when the device fails.</summary>
    protected abstract bool Listen();

    /// <summary>False at once when nobody listens any more.</summary>
    protected bool Waits(int milliseconds) => !isOver.WaitOne(milliseconds);

    protected void Add(ReadOnlySpan<short> samples)
    {
        var at = Volatile.Read(ref written);
        foreach (var sample in samples)
            ring[at++ % ring.Length] = sample / 32768f;
        Volatile.Write(ref written, at);
    }

    public int Read(Span<float> samples)
    {
        var end = Volatile.Read(ref written);
        // Who comes too late gets the newest.
        read = Math.Max(read, end - Math.Min(samples.Length, ring.Length / 2));
        var count = (int)(end - read);
        for (var i = 0; i < count; i++)
            samples[i] = ring[(read + i) % ring.Length];
        read = end;
        return count;
    }

    public void Dispose() => isOver.Set();
}
