using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Measures how hard the missions with a building are on foot. A player controlled by a fighter's AI goes in, takes the loot, and tries to
/// get back to the car.
/// </summary>
static class RoomsBenchmark
{
    const float FrameSeconds = 1f / 30f;
    const float MaxSeconds = 420f;
    const float CarDistance = 6f;
    const int Runs = 20;
    static readonly string[] Levels = ["easy", "medium", "hard"];

    public static readonly Benchmark Definition = new(
        "rooms",
        "how often the player gets out of the missions' buildings alive; option: a mission, a level, and runs, such as 1,hard,5",
        static game => Run(game, "")
    )
    {
        RunOn = Run,
    };

    /// <param name="what">A mission's number, a level's name, and last the number of runs, separated by commas.</param>
    static JsonObject Run(Game game, string what)
    {
        var words = what.Split(',', StringSplitOptions.RemoveEmptyEntries);
        var mission = words.Length > 0 && int.TryParse(words[0], out var number) ? number : 0;
        var runs = words.Length > 1 && int.TryParse(words[^1], out var count) ? count : Runs;
        var figures = new JsonObject();
        game.Scenes.Load(MissionScene.Waiting.Name);
        for (var i = 0; i < 3; i++)
            Step(game);
        for (var missionNumber = 1; missionNumber <= AllMissions.List.Count; missionNumber++)
        for (var level = 0; level < Levels.Length; level++)
        {
            if (AllMissions.List[missionNumber - 1].Building == MissionBuilding.None)
                continue;
            if (mission > 0 && mission != missionNumber || Levels.Any(words.Contains) && !words.Contains(Levels[level]))
                continue;
            List<Outcome> all = [.. Enumerable.Range(0, runs).Select(_ => Play(game, missionNumber, level))];
            figures[$"{AllMissions.List[missionNumber - 1].Id}, {Levels[level]}"] = new JsonObject
            {
                ["left alive, percent"] = Math.Round(100f * all.Count(static run => run.IsOut) / runs),
                ["seconds"] = Math.Round(all.Average(static run => run.Seconds)),
                ["longest"] = Math.Round(all.Max(static run => run.Seconds)),
                ["least health"] = Math.Round(all.Average(static run => run.LeastHealth)),
                ["lost at"] = string.Join(" ", all.Where(static run => !run.IsOut).Select(static run => $"{run.Step}:{run.Seconds:0}s")),
            };
        }
        return figures;
    }

    static void Step(Game game)
    {
        game.Frame(FrameSeconds);
        game.EndFrame();
    }

    readonly record struct Outcome(bool IsOut, MissionStep Step, float Seconds, float LeastHealth);

    static Outcome Play(Game game, int mission, int level)
    {
        var missions = StoryModeManager.Instance!;
        GamePlayManager.Instance!.GameModeSelect(GamePlayManager.GameModeEnum.story);
        missions.tmpStoryDiff = level;
        Events.UILobby.CareerStoryEnter.Call(mission);
        var entered = missions.storyObjectPrefab!;
        var start = entered.storyClass.characterSpawnTransform[0];
        var player = Walkers
            .Place(DriverLook.Stranger(0), start.Position, start.EulerAngles.Y, side: 0, static motor =>
            {
                motor.SceneObject.AddComponent<ThirdPersonInput>();
                WalkersView.Tune(motor);
                motor.PlayerStartDelay = 0f;
            })
            .SceneObject;
        StoryArms.Give(player);
        player.AddComponent<AIFormation>();
        var eye = new SceneObject("Eye", player.Transform) { Tag = "MainCamera" };
        eye.AddComponent<Camera>();
        var coming = StoryPeople.Bring(entered, player, Guid.Empty, level);
        while (!coming.IsCompleted)
            Step(game);
        missions.Begin();
        player.AddComponent<WalkerAutopilot>();
        var (figure, seconds, minHealth) = (player.GetComponent<Actor>()!, 0f, 100f);
        for (; seconds < MaxSeconds && figure.IsAlive && !IsOut(); seconds += FrameSeconds)
        {
            Step(game);
            minHealth = MathF.Min(minHealth, figure.Health);
        }
        var outcome = new Outcome(figure.IsAlive && IsOut(), missions.Step, seconds, minHealth);
        EngineObject.DestroyNow(player);
        (
            StoryModeManager.Design!.Building == MissionBuilding.PoliceOffice
                ? Events.GamePlay.PoliceOfficeExit
                : Events.GamePlay.BankOfficeExit
        ).Call();
        for (var i = 0; i < 3; i++)
            Step(game);
        return outcome;

        bool IsOut() => StoryPeople.FindCar() is { } car && Vector3.Distance(car, player.Transform.Position) < CarDistance;
    }
}
