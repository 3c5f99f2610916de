using System.Diagnostics;
using System.Text.Json.Nodes;
using ZarnEngine;

namespace ZarnContent;

/// <summary>How fast the scene that stands is drawn.</summary>
static class PictureSpeed
{
    const int WarmUpFrames = 120, MeasuredFrames = 300;

    public static JsonObject Measure(Game game)
    {
        for (var i = 0; i < WarmUpFrames; i++) game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        var slowest = 0.0;
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        using var process = Process.GetCurrentProcess();
        var processorTime = process.TotalProcessorTime;
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < MeasuredFrames; i++)
        {
            var before = Stopwatch.GetTimestamp();
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
            slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(before).TotalMilliseconds);
        }
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        process.Refresh();
        return new()
        {
            ["triangles"] = game.Drawing.World.TriangleCount,
            ["framesPerSecond"] = Math.Round(MeasuredFrames / seconds, 1),
            ["slowestFrameMs"] = Math.Round(slowest, 1),
            // Of all cores together: tells more than the frame rate while other programs run.
            ["processorMsPerFrame"] = Math.Round((process.TotalProcessorTime - processorTime).TotalMilliseconds / MeasuredFrames, 1),
            ["bytesPerFrame"] = (GC.GetAllocatedBytesForCurrentThread() - allocated) / MeasuredFrames,
        };
    }
}
