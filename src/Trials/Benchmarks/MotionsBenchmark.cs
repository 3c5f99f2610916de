using System.Diagnostics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Measures what it costs to animate thirty people who walk and aim, without drawing them. Compares the same people moving and frozen.
/// </summary>
static class MotionsBenchmark
{
    const int People = 30;
    const int Frames = 600;
    const int Rounds = 5;
    const string Scene = "motions-benchmark";

    public static readonly Benchmark Definition = new("motions", "thirty people who walk and aim, without drawing", Run);

    static JsonObject Run(Game game)
    {
        List<Animator> animators = [];
        game.Scenes.Register(new SceneDefinition(Scene, () =>
            {
                for (var i = 0; i < People; i++)
                {
                    var figure = new SceneObject("Figure");
                    var body = Body.Add(figure.Transform, isWoman: i % 2 == 1);
                    body.Enabled = false;
                    animators.Add(figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton)));
                }
            }));
        game.Scenes.Load(Scene);
        game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        for (var i = 0; i < People; i++)
        {
            animators[i].SetFloat(MotionNames.MovementZ, 1.6f + i % 3);
            animators[i].SetFloat(MotionNames.IdleToAim, i % 2);
            animators[i].SetFloat(MotionNames.BodyValues[i % 4], 1f);
        }
        var (moving, still, bytes) = (double.MaxValue, double.MaxValue, long.MaxValue);
        // Other programs can only add to the time, so the minimum of several rounds is the most accurate.
        for (var round = 0; round < Rounds; round++)
        {
            Measure(isMoving: true);
            Measure(isMoving: false);
        }
        return new()
        {
            ["people"] = People,
            ["millisecondsPerFrame"] = Math.Round(moving - still, 3),
            ["bytesPerFrame"] = bytes,
        };

        void Measure(bool isMoving)
        {
            foreach (var animator in animators)
                animator.Enabled = isMoving;
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
            var (allocated, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            for (var i = 0; i < Frames; i++)
                game.FrameAndPicture(ScriptPlayer.FrameSeconds);
            var each = Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames;
            if (!isMoving)
            {
                still = Math.Min(still, each);
                return;
            }
            moving = Math.Min(moving, each);
            bytes = Math.Min(bytes, (GC.GetAllocatedBytesForCurrentThread() - allocated) / Frames);
        }
    }
}
