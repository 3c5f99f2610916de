using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// A microphone with its own thread, so that waiting for samples never holds up the game. The device is opened, used, and closed on that
/// thread only.
/// </summary>
abstract class RecordingThread : IMicrophone
{
    /// <summary>Samples per block: 10 ms.</summary>
    protected const int Block = SoundMixer.SampleRate / 100;

    readonly float[] ring = new float[SoundMixer.SampleRate / 2];
    readonly ManualResetEvent isClosed = new(false);

    /// <summary>Number of samples written so far.</summary>
    long written;

    /// <summary>Number of samples read or skipped so far.</summary>
    long read;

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

    /// <summary>Records until <see cref="ContinuesAfter"/> returns false. Returns false if the device fails.</summary>
    protected abstract bool Listen();

    /// <summary>Waits, and returns whether to go on recording. Returns false at once when the microphone is closed.</summary>
    protected bool ContinuesAfter(int milliseconds) => !isClosed.WaitOne(milliseconds);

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
        // A reader that comes too late only gets the newest samples.
        read = Math.Max(read, end - Math.Min(samples.Length, ring.Length / 2));
        var count = (int)(end - read);
        for (var i = 0; i < count; i++)
            samples[i] = ring[(read + i) % ring.Length];
        read = end;
        return count;
    }

    public void Dispose() => isClosed.Set();
}
