using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Runs a hundred fights per level in a hall, against a simple scripted player, and some more against a player who just stands still.
/// </summary>
static class FightsBenchmark
{
    const string Scene = "fights-benchmark";
    const int Fights = 100;
    const int StillFights = 30;
    const float Frame = 1f / 30f;
    const float MaxSeconds = 180f;

    static readonly (string Name, FighterDesign[] Group, int Count)[] levels =
    [
        ("easy", AllFighters.PoliceEasy, 3),
        ("medium", AllFighters.PoliceMedium, 4),
        ("hard", AllFighters.PoliceHard, 4),
    ];

    public static readonly Benchmark Definition = new(
        "fights",
        "how often a simple player wins at each level, and how the enemies fight; option: levels, number of fights, or both",
        static game => Run(game, "")
    )
    {
        RunOn = Run,
    };

    /// <param name="how">Levels to run, a number of fights, or both, separated by commas.</param>
    static JsonObject Run(Game game, string how)
    {
        game.Scenes.Register(new SceneDefinition(Scene, static () =>
            {
                FightHall.Build();
                var camera = new SceneObject("Camera") { Tag = "MainCamera" };
                camera.AddComponent<Camera>();
            }));
        game.Scenes.Load(Scene);
        // The navigation mesh is built in the background.
        for (var i = 0; i < 2000 && (i < 30 || Navigation.IsOnMesh(new(0f, 0f, 50f))); i++)
            Step(game);
        var words = how.Split(',');
        var asked = words.Select(static word => int.TryParse(word, out var count) ? count : 0).Max();
        var fights = asked > 0 ? asked : Fights;
        var figures = new JsonObject();
        foreach (var (name, group, count) in levels)
        {
            if (levels.Any(level => words.Contains(level.Name)) && !words.Contains(name))
                continue;
            var tally = new Tally();
            for (var i = 0; i < fights; i++)
                tally.Add(Fight(game, group, count, isStill: false));
            tally.Write(figures, name);
            var still = Enumerable
                .Range(0, Math.Min(fights, StillFights))
                .Select(_ => Fight(game, group, count, isStill: true).Seconds)
                .Order()
                .ToList();
            figures[$"{name} standing still dies after, median"] = Math.Round(still[still.Count / 2], 1);
            figures[$"{name} standing still dies after, soonest"] = Math.Round(still[0], 1);
        }
        return figures;
    }

    static void Step(Game game)
    {
        game.Frame(Frame);
        game.EndFrame();
    }

    sealed record Outcome(bool IsWon, float Seconds, FightWatch[] Watches);

    static Outcome Fight(Game game, FighterDesign[] group, int count, bool isStill)
    {
        var position = FightHall.PlayersPlace - (isStill ? new Vector3(3f, 0f, 0.5f) : default);
        var player = Walkers.Place(DriverLook.Stranger(0), position, 0f, side: 0);
        player.Weapon = Armory.Pistol(player.GetComponentInChildren<Body>(includeInactive: true)!);
        player.SceneObject.AddComponent<PlainPlayer>(p => p.IsStill = isStill);
        var target = player.GetComponent<Actor>()!;
        var watches = new FightWatch[count];
        for (var i = 0; i < count; i++)
        {
            var fighter = SceneObject.Instantiate(
                AllFighters.Template(group[i]),
                FightHall.FighterPlace(i, count, Game.Random),
                Rotations.FromEuler(0f, 180f, 0f)
            );
            watches[i] = fighter.AddComponent<FightWatch>();
            fighter.SetActive(true);
        }
        for (var i = 0; i < 5; i++)
            Step(game);
        foreach (var watch in watches)
            watch.GetComponent<FighterBrain>()!.Message("ToAttack", target);
        var seconds = 0f;
        while (target.IsAlive && seconds < MaxSeconds && watches.Any(static watch => watch.GetComponent<Actor>()!.IsAlive))
        {
            Step(game);
            seconds += Frame;
        }
        var outcome = new Outcome(target.IsAlive && seconds < MaxSeconds, seconds, watches);
        EngineObject.DestroyNow(player.SceneObject);
        foreach (var watch in watches)
            EngineObject.DestroyNow(watch.SceneObject);
        while (GrenadeList.Count > 0)
            EngineObject.DestroyNow(GrenadeList.Get(0).SceneObject);
        Step(game);
        return outcome;
    }

    sealed class Tally
    {
        readonly List<Outcome> all = [];

        public void Add(Outcome outcome) => all.Add(outcome);

        public void Write(JsonObject figures, string name)
        {
            var watches = all.SelectMany(static one => one.Watches).ToList();
            var seconds = watches.Sum(static one => one.Seconds);
            figures[$"{name} won, percent"] = Math.Round(100f * all.Count(static one => one.IsWon) / all.Count);
            figures[$"{name} seconds"] = Math.Round(all.Average(static one => one.Seconds), 1);
            figures[$"{name} longest"] = Math.Round(all.Max(static one => one.Seconds), 1);
            figures[$"{name} states a second"] = Math.Round(watches.Sum(static one => one.Changes) / seconds, 2);
            figures[$"{name} in cover, percent"] = Math.Round(100f * watches.Sum(static one => one.InCover) / seconds);
            figures[$"{name} friends hit in ten fights"] = Math.Round(10f * watches.Sum(static one => one.HitsByFriends) / all.Count, 1);
            figures[$"{name} killed by their grenades"] = watches.Count(static one => one.WasKilledByTheirGrenade);
            var times = watches
                .SelectMany(static one => one.Times)
                .GroupBy(static one => one.Key)
                .Select(group => (group.Key, Share: group.Sum(static one => one.Value) / seconds))
                .OrderByDescending(static one => one.Share);
            figures[$"{name} states"] = string.Join(", ", times.Select(static one => $"{one.Key} {100f * one.Share:0}"));
        }
    }
}
