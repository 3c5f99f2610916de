using System.Diagnostics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>Measures a frame with 5,000 components whose callbacks do next to nothing.</summary>
static class ComponentsBenchmark
{
    const int FrameComponents = 4000;
    const int LateFrameComponents = 1000;
    const int WarmUpFrames = 3000;
    const int MeasuredFrames = 2000;

    public static readonly Benchmark Definition = new("components", "time per frame with 5,000 components", Run);

    static JsonObject Run(Game game)
    {
        for (var i = 0; i < FrameComponents; i++)
            new SceneObject("Frame").AddComponent<FrameCounter>();
        for (var i = 0; i < LateFrameComponents; i++)
            new SceneObject("Late").AddComponent<LateFrameCounter>();

        for (var i = 0; i < WarmUpFrames; i++)
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        var times = new double[MeasuredFrames];
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < MeasuredFrames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        return new()
        {
            ["components"] = FrameComponents + LateFrameComponents,
            ["microsecondsPerFrame"] = Math.Round(times[MeasuredFrames / 2], 1),
            ["slowestHundredth"] = Math.Round(times[MeasuredFrames * 99 / 100], 1),
            ["bytesPerFrame"] = allocated / MeasuredFrames,
        };
    }

    sealed class FrameCounter : Component
    {
        int frames;

        protected override void OnFrame() => frames++;
    }

    sealed class LateFrameCounter : Component
    {
        int frames;

        protected override void OnLateFrame() => frames++;
    }
}
