using System.Diagnostics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Measures in real time how long a player waits from pressing a button until a race's countdown or a parking stage begins.
/// </summary>
static class EntryBenchmark
{
    const float GarageSeconds = 10f;
    const float MaxWaitSeconds = 30f;

    public static readonly Benchmark Definition = new("entry", "seconds until a race, the next race, and a parking stage begin", Run)
    {
        TakesWindow = true,
        IsRealTime = true,
    };

    static JsonObject Run(Game game)
    {
        game.Preferences.SetInt("tutorial_level", 13);
        game.Scenes.Load(SignInScene.Name);
        PlayUntil(game, () => Reads(game, "garageReady"));
        Play(game, GarageSeconds);

        var isCounting = false;
        Events.UIGamePlay.RaceCountDownStarted += Count;
        var figures = new JsonObject();
        try
        {
            Measure("race", static () => Events.UILobby.CareerStoryRacingEnter.Call(0), () => isCounting);
            Measure("nextRace", static () => EnvironmentManager.Instance!.NextRace(3), () => isCounting);
            Measure("parking", static () => EnvironmentManager.Instance!.NextPark(0), () => Reads(game, "isDriving"));
            Measure("nextParking", static () => EnvironmentManager.Instance!.NextPark(1), () => Reads(game, "isDriving"));
        }
        finally
        {
            Events.UIGamePlay.RaceCountDownStarted -= Count;
        }
        return figures;

        void Count() => isCounting = true;

        void Measure(string name, Action press, Func<bool> isThere)
        {
            isCounting = false;
            press();
            Play(game, 0.1f); // Let the previous drive end, so that its state doesn't count.
            figures[name + "Seconds"] = Math.Round(0.1 + PlayUntil(game, isThere), 1);
            Play(game, 2f);
        }
    }

    static bool Reads(Game game, string figure) => game.NamedValues.TryRead(figure, out var value) && value == 1.0;

    static void Play(Game game, float seconds)
    {
        var begun = Stopwatch.GetTimestamp();
        PlayUntil(game, () => Stopwatch.GetElapsedTime(begun).TotalSeconds >= seconds);
    }

    /// <summary>Returns the elapsed seconds.</summary>
    static double PlayUntil(Game game, Func<bool> isThere)
    {
        var watch = Stopwatch.StartNew();
        for (var last = 0.0; !isThere(); )
        {
            var now = watch.Elapsed.TotalSeconds;
            if (now > MaxWaitSeconds)
                throw new ScriptFailure($"After {MaxWaitSeconds} s, the player is still waiting.");
            game.FrameAndPicture((float)(now - last));
            last = now;
        }
        return watch.Elapsed.TotalSeconds;
    }
}
