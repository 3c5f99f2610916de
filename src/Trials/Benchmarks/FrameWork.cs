using System.Globalization;
using System.Runtime;

namespace ZarnTrials;

/// <summary>
/// What this thread has spent since the last look: the clock on the wall also counts the time in which other programs had its core.
/// </summary>
sealed class FrameWork : IDisposable
{
    /// <summary>Linux tells it: nanoseconds on a core, then nanoseconds that it waited for one.</summary>
    const string Source = "/proc/thread-self/schedstat";

    readonly Microsoft.Win32.SafeHandles.SafeFileHandle? source = File.Exists(Source) ? File.OpenHandle(Source) : null;
    readonly byte[] text = new byte[128];
    double ran,
        waited,
        collected,
        compiled;

    /// <summary>Milliseconds on a core; 0 where the system doesn't tell.</summary>
    public double RanMs { get; private set; }

    /// <summary>Milliseconds in which it could have run, but had no core.</summary>
    public double WaitedMs { get; private set; }

    /// <summary>Milliseconds for which the collection of memory stopped it.</summary>
    public double CollectedMs { get; private set; }

    /// <summary>Milliseconds in which code was compiled for its first run.</summary>
    public double CompiledMs { get; private set; }

    public void Look()
    {
        var before = (ran, waited, collected, compiled);
        Read();
        collected = GC.GetTotalPauseDuration().TotalMilliseconds;
        compiled = JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds;
        (RanMs, WaitedMs) = (ran - before.ran, waited - before.waited);
        (CollectedMs, CompiledMs) = (collected - before.collected, compiled - before.compiled);
    }

    void Read()
    {
        if (source is null)
            return;
        var line = text.AsSpan(0, RandomAccess.Read(source, text, 0));
        ran = Take(ref line);
        waited = Take(ref line);

        static double Take(ref Span<byte> line)
        {
            var end = line.IndexOf((byte)' ');
            var nanoseconds = long.Parse(line[..end], CultureInfo.InvariantCulture);
            line = line[(end + 1)..];
            return nanoseconds / 1e6;
        }
    }

    public void Dispose() => source?.Dispose();
}
