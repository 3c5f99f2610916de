using System.Text.Json.Nodes;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// How hard the career's races are: somebody at a keyboard drives them all, in a car of their class. A careful driver should
/// win easy ones, a middling one medium ones, only a bold one hard ones, each by less than five seconds or so.
/// </summary>
static class GridsBenchmark
{
    const float FrameSeconds = 1f / 50f;
    const float LongestRace = 420f;
    const string FirstCar = "car16";
    /// <summary>For easy, medium and hard races.</summary>
    static readonly Courage[] Drivers = [Courage.Careful, Courage.Middling, Courage.Bold];

    public static readonly Benchmark Definition = new("grids", "who wins each race, and by how much; or those numbered, 0,3",
        game => Run(game, Enumerable.Range(0, AllRaces.List.Count)))
    {
        RunOn = (game, races) => Run(game, races.Split(',').Select(int.Parse)),
    };

    static JsonObject Run(Game game, IEnumerable<int> races)
    {
        var figures = new JsonObject();
        foreach (var race in races)
        {
            game.Input.ReleaseAll();
            game.Scenes.Load(RaceScene.Driven.Name);
            var standIn = SceneObject.Find("Race")!.GetComponent<RaceStandIn>()!;
            var (design, level) = (AllRaces.List[race], race % Drivers.Length);
            // Later ones in what a rival drives: that is of the race's class.
            (standIn.Races.raceIndex, standIn.Car) = (race, level == 0 ? FirstCar : design.Rivals[1].otherVehicle);
            figures[design.Id] = Drive(game, standIn, design, Drivers[level]);
        }
        return figures;
    }

    /// <summary>The order over the line with everybody's seconds; "~" for who was still driving when the player arrived.</summary>
    static JsonArray Drive(Game game, RaceStandIn standIn, RaceDesign design, Courage courage)
    {
        var line = new RaceRoute(design.Place, design.IsBackwards).Line;
        ScriptedDriver? driver = null;
        var order = new JsonArray();
        List<SceneObject> arrived = [];
        for (var time = 0f; time < LongestRace && arrived.Count < RaceRoute.Cars; time += FrameSeconds)
        {
            if (Vehicle.raceCountDownCompleted && standIn.Player is { Enabled: true } car)
                (driver ??= new(game, line, car, gamepad: null, courage)).Frame(FrameSeconds);
            game.Frame(FrameSeconds);
            game.EndFrame();
            if (driver is null) continue;
            foreach (var entry in standIn.Races.spawnedRaceCars)
            {
                var one = entry.spawnedRaceCars!.SceneObject;
                if (arrived.Contains(one) || one.GetComponent<CarProperties>()?._carData.finished != true) continue;
                arrived.Add(one);
                order.Add($"{entry.vehiclesClass?.aiName} {one.GetComponent<RaceCarProgress>()!.currentTime:0.0}");
            }
            if (standIn.Result.Length > 0) break;
        }
        var whole = design.Laps * line.Length + RaceRoute.StartLineAt;
        foreach (var entry in standIn.Races.spawnedRaceCars)
            if (!arrived.Contains(entry.spawnedRaceCars!.SceneObject)
                && entry.spawnedRaceCars.GetComponent<RaceCarProgress>() is { } late)
                order.Add($"{entry.vehiclesClass?.aiName} ~{late.currentTime * whole / MathF.Max(late.totalProgress, 1f):0.0}");
        return order;
    }
}
