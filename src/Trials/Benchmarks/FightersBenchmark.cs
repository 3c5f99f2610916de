using System.Diagnostics;
using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Lets two sides of fifteen fighters fight for ten minutes, to measure what their AI costs and whether any of them gets stuck.
/// </summary>
static class FightersBenchmark
{
    const string Scene = "fighters-benchmark";
    const int People = 30;
    const int WarmUpFrames = 900;
    const int Minutes = 10;
    const float Frame = 1f / 30f;

    public static readonly Benchmark Definition = new("fighters", "what the AI of thirty fighters costs, and which of them get stuck", Run);

    static JsonObject Run(Game game)
    {
        List<Pushing> all = [];
        game.Scenes.Register(new SceneDefinition(Scene, () =>
            {
                FightHall.Build();
                new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
                var clock = new SceneObject("Clock");
                clock.AddComponent<BeforeThoughts>();
                clock.AddComponent<AfterThoughts>();
            }));
        game.Scenes.Load(Scene);
        for (var i = 0; i < 2000 && (i < 30 || Navigation.IsOnMesh(new(0f, 0f, 50f))); i++)
            Step(game);
        for (var i = 0; i < People; i++)
        {
            var side = i % 2;
            var position = new Vector3(i / 2 % 8 * 3f - 10.5f, 0f, (side == 0 ? -1f : 1f) * (12f + i / 16 * 2.5f));
            var figure = SceneObject.Instantiate(
                AllFighters.Template(AllFighters.PoliceMedium[i % 2]),
                position,
                Rotations.FromEuler(0f, side * 180f, 0f)
            );
            figure.GetComponent<Actor>()!.Side = side;
            // Quick regeneration keeps all of them in the fight for ten minutes.
            figure.GetComponent<CharacterHealth>()!.Regeneration = 1000f;
            figure.AddComponent<Waypoints>(w =>
                w.Points = [new(position), new(-position, Pause: 2f), new(new(position.Z / 2f, 0f, position.X))]
            );
            all.Add(figure.AddComponent<Pushing>());
            figure.SetActive(true);
        }
        for (var i = 0; i < WarmUpFrames; i++)
            Step(game);
        var frames = (int)(Minutes * 60f / Frame);
        BeforeThoughts.Ticks = 0;
        BeforeThoughts.Bytes = 0;
        var (minMilliseconds, bytesBefore) = (double.MaxValue, 0L);
        for (var part = 0; part < Minutes; part++)
        {
            var before = BeforeThoughts.Ticks;
            bytesBefore = BeforeThoughts.Bytes;
            for (var i = 0; i < frames / Minutes; i++)
                Step(game);
            var spent = Stopwatch.GetElapsedTime(before, BeforeThoughts.Ticks).TotalMilliseconds;
            minMilliseconds = Math.Min(minMilliseconds, spent / (frames / Minutes));
        }
        return new()
        {
            ["thoughtsMsPerFrame"] = Math.Round(Stopwatch.GetElapsedTime(0, BeforeThoughts.Ticks).TotalMilliseconds / frames, 3),
            ["thoughtsMsPerFrameInTheCalmestMinute"] = Math.Round(minMilliseconds, 3),
            ["bytesPerFrame"] = BeforeThoughts.Bytes / frames,
            // Excludes one-time allocations: a fighter looks up the receivers of a message when first sending it.
            ["bytesPerFrameInTheLastMinute"] = Math.Round((double)(BeforeThoughts.Bytes - bytesBefore) / (frames / Minutes), 1),
            ["longestSecondsOfPushing"] = Math.Round(all.Max(static one => one.Longest), 1),
        };
    }

    static void Step(Game game)
    {
        game.Frame(Frame);
        game.EndFrame();
    }

    [CallOrder(AIBase.Order - 1)]
    sealed class BeforeThoughts : Component
    {
        public static long Ticks;
        public static long Bytes;
        public static long Since;
        public static long BytesBefore;

        protected override void OnFrame() => (Since, BytesBefore) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
    }

    [CallOrder(AIBase.Order + 1)]
    sealed class AfterThoughts : Component
    {
        protected override void OnFrame()
        {
            BeforeThoughts.Ticks += Stopwatch.GetTimestamp() - BeforeThoughts.Since;
            BeforeThoughts.Bytes += GC.GetAllocatedBytesForCurrentThread() - BeforeThoughts.BytesBefore;
        }
    }

    /// <summary>Records the longest time that a fighter tried to move without getting anywhere.</summary>
    sealed class Pushing : Component
    {
        const float Near = 0.3f;

        [Runtime]
        Vector3 from;

        [Runtime]
        float seconds;

        public float Longest { get; private set; }

        protected override void OnFrame()
        {
            if (
                GetComponent<CharacterMotor>() is not { IsAlive: true, IsMoving: true, IsInCover: false }
                || Vector3.Distance(Transform.Position, from) > Near
            )
            {
                from = Transform.Position;
                seconds = 0f;
            }
            Longest = MathF.Max(Longest, seconds += Time.Delta);
        }
    }
}
