using System.Diagnostics;
using System.Runtime.InteropServices;
using ZarnEngine;

namespace ZarnWindow;

sealed unsafe partial class AlsaMicrophone : RecordingThread
{
    const string Library = "libasound.so.2";
    const int Capture = 1;
    const int Signed16 = 2;
    const int Interleaved = 3;
    const int Resampled = 1;
    const int Silent = 1;
    const uint LatencyMicroseconds = 60_000;

    readonly string device;

    public AlsaMicrophone(string device)
    {
        this.device = device;
        QuietAlsa.Begin();
        Start("Microphone");
    }

    protected override bool Listen()
    {
        if (snd_pcm_open(out var pcm, device, Capture, mode: 0) < 0)
            return false;
        try
        {
            return snd_pcm_set_params(pcm, Signed16, Interleaved, channels: 1, SoundMixer.SampleRate, Resampled, LatencyMicroseconds) >= 0
                && Listen(pcm);
        }
        finally
        {
            _ = snd_pcm_close(pcm);
        }
    }

    bool Listen(nint pcm)
    {
        var samples = new short[Block];
        var (clock, heard) = (Stopwatch.StartNew(), 0L);
        fixed (short* buffer = samples)
            while (ContinuesAfter(0))
            {
                var count = (int)snd_pcm_readi(pcm, buffer, Block);
                if (count < 0 && snd_pcm_recover(pcm, count, Silent) < 0)
                    return false;
                if (count <= 0)
                {
                    if (!ContinuesAfter(10))
                        break;
                    continue;
                }
                Add(samples.AsSpan(0, count));
                heard += count;
                // A virtual device that plays back a file returns its samples immediately, so limit it to real time.
                var early = heard * 1000 / SoundMixer.SampleRate - clock.ElapsedMilliseconds;
                if (early > 0 && !ContinuesAfter((int)early))
                    break;
            }
        return true;
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int snd_pcm_open(out nint pcm, string name, int stream, int mode);

    [LibraryImport(Library)]
    private static partial int snd_pcm_set_params(nint pcm, int format, int access, uint channels, uint rate, int resamples, uint latency);

    [LibraryImport(Library)]
    private static partial nint snd_pcm_readi(nint pcm, short* buffer, nuint frames);

    [LibraryImport(Library)]
    private static partial int snd_pcm_recover(nint pcm, int error, int silent);

    [LibraryImport(Library)]
    private static partial int snd_pcm_close(nint pcm);
}
