using System.Diagnostics;
using System.Text.Json.Nodes;
using Rigwork.Base;

namespace ZarnTrials;

/// <summary>
/// Measures what generating engine sounds costs while the game runs. Each engine comes to the test bench in turn, first without a sound
/// card, then with a simulated one. Reports the slowest frame, the memory of each engine, and what stays in memory after the last car is
/// gone.
/// </summary>
static class SoundsBenchmark
{
    const int FramesOfEngine = 90;

    /// <summary>First frames of each engine, which don't count: they build the car and compile code.</summary>
    const int SettlingFrames = 2;

    public static readonly Benchmark Definition = new("sounds", "generating the sound of each engine while the game runs", Run)
    {
        IsRealTime = true,
    };

    static JsonObject Run(Game game)
    {
        game.Scenes.Load(EnginesScene.Definition.Name);
        var bench = SceneObject.FindAll<EngineBench>()[0];
        TryAll(game, bench); // Give the JIT compiler time to finish optimizing.
        var silent = TryAll(game, bench);
        game.Sound.Fill(new float[512]);
        TryAll(game, bench);
        var heard = TryAll(game, bench);
        Destroy(game, bench);
        var left = Memory();
        var results = new JsonObject
        {
            ["slowestFrameMs"] = Math.Round(heard.Max(static e => e.Slowest), 2),
            ["slowestFrameMsUnheard"] = Math.Round(silent.Max(static e => e.Slowest), 2),
            ["memoryMBOfAllCars"] = Math.Round(left - silent.Min(static e => e.Memory), 1),
        };
        for (var i = 0; i < heard.Length; i++)
            results[ToolkitBehaviour.Settings.Engines[i].Name] =
                $"{heard[i].Memory - left:0.0} MB, slowest frame {heard[i].Slowest:0.00} ms";
        return results;
    }

    static void Destroy(Game game, EngineBench bench)
    {
        EngineObject.DestroyNow(bench.Car.SceneObject);
        EngineObject.DestroyNow(bench);
        game.FrameAndPicture(ScriptPlayer.FrameSeconds);
    }

    static (double Slowest, double Memory)[] TryAll(Game game, EngineBench bench)
    {
        var engines = new (double Slowest, double Memory)[ToolkitBehaviour.Settings.Engines.Length];
        for (var i = 0; i < engines.Length; i++)
        {
            bench.Take(i);
            for (var frame = 0; frame < FramesOfEngine; frame++)
            {
                var start = Stopwatch.GetTimestamp();
                game.FrameAndPicture(ScriptPlayer.FrameSeconds);
                var took = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                if (frame >= SettlingFrames)
                    engines[i].Slowest = Math.Max(engines[i].Slowest, took);
                SpinWait.SpinUntil(() => Stopwatch.GetElapsedTime(start).TotalSeconds >= ScriptPlayer.FrameSeconds);
            }
            engines[i].Memory = Memory();
        }
        return engines;
    }

    static double Memory() => GC.GetTotalMemory(forceFullCollection: true) / 1048576.0;
}
