using System.Globalization;
using System.Runtime;

namespace ZarnTrials;

/// <summary>
/// Measures how the current thread spent the time between the last two calls of <see cref="Update"/>. Unlike wall-clock time, this tells
/// whether the thread really ran or other programs had its core.
/// </summary>
sealed class FrameWork : IDisposable
{
    /// <summary>Linux scheduler statistics: nanoseconds spent running, then nanoseconds spent waiting for a core.</summary>
    const string Source = "/proc/thread-self/schedstat";

    readonly Microsoft.Win32.SafeHandles.SafeFileHandle? source = File.Exists(Source) ? File.OpenHandle(Source) : null;
    readonly byte[] text = new byte[128];
    double ran;
    double waited;
    double collected;
    double compiled;

    /// <summary>Milliseconds spent running, or 0 where the system doesn't provide them.</summary>
    public double RanMs { get; private set; }

    /// <summary>Milliseconds spent ready to run, but waiting for a core.</summary>
    public double WaitedMs { get; private set; }

    /// <summary>Milliseconds during which garbage collection paused the thread.</summary>
    public double CollectedMs { get; private set; }

    /// <summary>Milliseconds spent on JIT compilation.</summary>
    public double CompiledMs { get; private set; }

    public void Update()
    {
        var before = (ran, waited, collected, compiled);
        Read();
        collected = GC.GetTotalPauseDuration().TotalMilliseconds;
        compiled = JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds;
        RanMs = ran - before.ran;
        WaitedMs = waited - before.waited;
        CollectedMs = collected - before.collected;
        CompiledMs = compiled - before.compiled;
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
