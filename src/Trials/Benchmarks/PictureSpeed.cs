/*
 * Measure lets the current scene settle, plays a fixed number of frames against several counters,
 * and returns averages together with figures about the last picture. Other benchmarks read the
 * returned object by key and cast the values, so its keys and number types must stay in step with
 * them. Heaviest adds the detail: it groups the solid draws of a view by material, mesh and
 * distance.
 */
using System.Diagnostics;
using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>Measures how fast the current scene is drawn.</summary>
static class PictureSpeed
{
    const float WarmUpSeconds = 2f;
    const int MeasuredFrames = 300;

    public static JsonObject Measure(Game game)
    {
        // The warm-up comes before any counter is read, so work done in the first seconds of a
        // scene does not count.
        game.Play(WarmUpSeconds);
        var slowest = 0.0;
        // This counts the allocations of the calling thread only, while the processor time below
        // covers all threads of the process.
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
        // The clock is read before the statistics are gathered, so gathering them does not lower
        // the frame rate.
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        // Drops any values the Process object has cached, so the second reading of the processor
        // time is current.
        process.Refresh();
        return new()
        {
            ["triangles"] = game.Drawing.World.TriangleCount,
            ["shadowTriangles"] = game.Drawing.World.Shadow.View.TriangleCount,
            ["draws"] = game.Drawing.World.ViewOf(0).Solid.Length + game.Drawing.World.Shadow.View.Solid.Length,
            ["pictureShare"] = Math.Round(game.Drawing.WorldShare, 2),
            ["framesPerSecond"] = Math.Round(MeasuredFrames / seconds, 1),
            ["slowestFrameMs"] = Math.Round(slowest, 1),
            // CPU time on all cores: more reliable than the frame rate while other programs run.
            ["processorMsPerFrame"] = Math.Round((process.TotalProcessorTime - processorTime).TotalMilliseconds / MeasuredFrames, 1),
            ["bytesPerFrame"] = (GC.GetAllocatedBytesForCurrentThread() - allocated) / MeasuredFrames,
            ["heaviest"] = Heaviest(game.Drawing.World.ViewOf(0)),
        };
    }

    /// <summary>Lists the materials and meshes with the most triangles in the view, and their distance from the camera.</summary>
    public static JsonArray Heaviest(View view)
    {
        const int listed = 24;
        var shares = new Dictionary<string, (int Triangles, int Draws)>();
        foreach (var draw in view.Solid)
        {
            // The distance runs from the eye to the nearest point of the mesh's bounds, not to its
            // centre, and uses the draw's first pose only. The label is the lower end of the
            // range: 75 m gives "60", and exactly 20 m gives "20".
            var range = Vector3.Distance(draw.Mesh.Bounds.Transformed(view.Poses[draw.FirstPose]).ClosestPoint(view.Eye), view.Eye) switch
            {
                < 20f => "0",
                < 60f => "20",
                < 150f => "60",
                < 400f => "150",
                _ => "400",
            };
            var name = $"{draw.Material.Name} of {(draw.Mesh.Name is { Length: > 0 } mesh ? mesh : "merged")} from {range} m";
            // A name not seen before yields (0, 0), so its first draw starts the sums.
            var share = shares.GetValueOrDefault(name);
            shares[name] = (share.Triangles + draw.TriangleCount, share.Draws + 1);
        }
        return
        [
            .. shares
                .OrderByDescending(s => s.Value.Triangles)
                .Take(listed)
                .Select(s => (JsonNode)$"{s.Value.Triangles} triangles, {s.Value.Draws} draws: {s.Key}"),
        ];
    }
}
