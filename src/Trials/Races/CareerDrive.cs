using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Runs a career race with a simulated player at the keyboard, who drives carefully in easy races and boldly in hard ones.
/// </summary>
static class CareerDrive
{
    const float FrameSeconds = 1f / 50f;
    const float MaxRaceSeconds = 420f;
    const string FirstCar = "car16";

    /// <summary>Courage of the player in easy, medium and hard races.</summary>
    static readonly Courage[] Drivers = [Courage.Careful, Courage.Middling, Courage.Bold];

    /// <param name="Seconds">
    /// Time for the whole race. Estimated from the progress for cars that are still driving when the race ends.
    /// </param>
    /// <param name="Nitro">Seconds during which the car used nitro.</param>
    public readonly record struct Entry(string Name, float Seconds, bool HasArrived, float Nitro);

    /// <summary>Runs a race and returns everybody on the grid, the player last.</summary>
    /// <param name="alone">Index on the grid of the only rival who drives, or null for a normal race.</param>
    public static Entry[] Run(Game game, int race, int? alone = null)
    {
        game.Input.ReleaseAll();
        game.Scenes.Load(RaceScene.Driven.Name);
        var (races, watch) = (RaceModeManager.Instance!, SceneObject.Find("Race")!.GetComponent<RaceWatch>()!);
        var (design, level) = (AllRaces.List[race], race % Drivers.Length);
        // In medium and hard races, the player drives a rival's car, because it's of the race's class.
        races.raceIndex = race;
        ModeScene.Choose(level == 0 ? FirstCar : design.Rivals[1].otherVehicle);

        var line = new RaceRoute(design.Place, design.IsBackward).Line;
        ScriptedDriver? driver = null;
        var nitro = new float[RaceRoute.Cars];
        for (var time = 0f; time < MaxRaceSeconds && !IsOver(); time += FrameSeconds)
        {
            if (RaceWatch.Player is { Enabled: true } car)
            {
                if (alone is { } rival)
                    HideOthers(races.spawnedRaceCars, rival);
                else
                    (driver ??= new(game, line, car, gamepad: null, Drivers[level])).Frame(FrameSeconds);
            }
            game.Frame(FrameSeconds);
            game.EndFrame();
            for (var i = 0; i < races.spawnedRaceCars.Count; i++)
                if (races.spawnedRaceCars[i].spawnedRaceCars!.GetComponent<Vehicle>() is { Stats.isNOSActive: true })
                    nitro[i] += FrameSeconds;
        }
        // Progress is measured along the racing line, which is shorter than the road.
        var whole = design.Laps * PathManager.Instance!.trackLength + RaceRoute.StartLineAt;
        return
        [
            .. races.spawnedRaceCars.Select(
                (entry, index) =>
                {
                    var progress = entry.spawnedRaceCars!.GetComponent<RaceCarProgress>()!;
                    var hasArrived = HasArrived(entry);
                    var seconds = hasArrived ? progress.currentTime : progress.currentTime * whole / MathF.Max(progress.totalProgress, 1f);
                    return new Entry(
                        entry.vehiclesClass!.aiName is { Length: > 0 } name ? name : "Player",
                        seconds,
                        hasArrived,
                        nitro[index]
                    );
                }
            ),
        ];

        bool IsOver() =>
            alone is { } rival && races.spawnedRaceCars.Count > RaceModeManager.PlayerSlot
                ? HasArrived(races.spawnedRaceCars[rival])
                : watch.Result.Length > 0;
    }

    static void HideOthers(List<RaceModeManager.SpawnedCarClass> cars, int one)
    {
        for (var i = 0; i < cars.Count; i++)
            if (i != one)
                cars[i].spawnedRaceCars!.SceneObject.SetActive(false);
    }

    static bool HasArrived(RaceModeManager.SpawnedCarClass entry) =>
        entry.spawnedRaceCars!.GetComponent<CarProperties>()!._carData.finished;
}
