using System.Diagnostics;
using System.Text.Json.Nodes;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Measures what sounds, effects and lights of ten cars cost, by comparing the same drive with and without them.</summary>
static class CarEffectsCost
{
    const string Scene = "car-effects";
    const int Cars = 10;

    /// <summary>Distance between the cars, in meters. Close enough for all of them to be heard.</summary>
    const float Apart = 11f;

    const float WarmUpSeconds = 15f;
    const float MeasuredSeconds = 15f;

    public static JsonObject Measure(Game game)
    {
        // Request samples like a sound card: sounds are generated and selected only after that.
        game.Sound.Fill(new float[512]);
        game.Scenes.Register(new SceneDefinition(Scene, Build));
        Physics.SetLayersCollide(Layers.Vehicles, Layers.Vehicles, false);
        for (var i = 0; i < 5; i++)
            Measure(game, isShown: true); // Give the JIT compiler time to finish optimizing.
        var bare = Measure(game, isShown: false);
        var whole = Measure(game, isShown: true);
        return new()
        {
            ["cars"] = Cars,
            ["voices"] = game.Sound.VoiceCount,
            ["microsecondsPerFrameWithout"] = Math.Round(bare.Microseconds),
            ["microsecondsPerFrameMore"] = Math.Round(whole.Microseconds - bare.Microseconds),
            ["bytesPerFrameMore"] = whole.Bytes - bare.Bytes,
        };
    }

    static (double Microseconds, long Bytes) Measure(Game game, bool isShown)
    {
        MeasuredCars.ShowEffects(isShown);
        game.Scenes.Load(Scene);
        MeasuredCars.RemoveAudioListener();
        if (isShown)
            SceneObject.FindAll<Vehicle>()[Cars / 2].SceneObject.AddComponent<AudioListener>();
        game.Play(WarmUpSeconds);

        var times = new double[(int)(MeasuredSeconds / ScriptPlayer.FrameSeconds)];
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < times.Length; i++)
        {
            var start = Stopwatch.GetTimestamp();
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        return (times[times.Length / 2], allocated / times.Length);
    }

    static void Build()
    {
        ProvingGround.Build();
        var paths = DriverPaths.Build(ProvingGround.Line);
        for (var i = 0; i < Cars; i++)
            MeasuredCars.Place(CarDesigns.All[1 + i], ProvingGround.Line.AtDistance(i * Apart), paths.Racing);
    }
}
