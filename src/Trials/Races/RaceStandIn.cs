using System.Numerics;
using Rigwork.AI;
using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Does for a race what the match does in the game: brings the cars to the grid, raises the events of the start in their
/// order, and tells that the player has finished. The computer may drive for him.
/// </summary>
sealed class RaceStandIn : Component
{
    const string PlayersCar = "car16";

    [Authored] public RaceModeManager Races = null!;
    public bool IsPlayerDriven;
    public string Car = PlayersCar;
    [Runtime] bool isFinished;
    [Runtime] int entries;

    /// <summary>The last race's: place and time of the player.</summary>
    [Runtime] public string Result { get; private set; } = "";
    [Runtime] public Vehicle? Player { get; private set; }

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.CareerStoryRacingEnter, Enter);
        Hear(Events.GamePlay.ResetToCheckPoint, ResetToCheckPoint);
    }

    async void Enter(int race)
    {
        Races.raceIndex = race;
        GamePlayManager.Instance!.GameModeSelect(GamePlayManager.GameModeEnum.race);
        (isFinished, Result) = (false, "");
        var entry = ++entries;
        await Delay.Milliseconds(500, this);
        if (entry != entries) return; // Somebody has gone on to the next one.
        Events.UIGamePlay.RaceCameraInitialize.Call();
        var design = Races.racePrefab!.raceClass;
        List<Vehicle> cars = [];
        for (var i = 0; i < design.otherVehicles.Count; i++)
        {
            var rival = design.otherVehicles[i];
            await CarModels.Prepare(rival.otherVehicle);
            await Delay.NextFrame(this);
            if (entry != entries) return;
            var car = Bring(rival.otherVehicle, design.raceSpawnPoints[i + 1], rival);
            rival.Tune(car);
            cars.Add(car);
        }
        Player = Bring(Car, design.raceSpawnPoints[0], new() { aiName = "Player" });
        cars.Add(Player);
        if (IsPlayerDriven) VehicleManager.GetOrCreateInstance()!.PlayerTarget = Player;
        Events.UIGamePlay.RaceCameraInitialized.Call(Player.Transform);

        while (!Physics.Raycast(Player.Transform.Position + 2f * Vector3.UnitY, -Vector3.UnitY, out _, 6f, 1 << Layers.Ground))
        {
            await Delay.Milliseconds(100, this);
            if (entry != entries) return;
        }
        Vehicle.raceCountDownCompleted = false;
        foreach (var car in cars)
        {
            car.Rigidbody!.IsKinematic = false;
            var driver = car.GetComponent<VehicleAIPathFollower>()!;
            (driver.path, driver.startPoint) = (design.aiPath, VehicleAIPathFollower.StartPoint.ClosestPoint);
            (driver.pathWidthMultiplier, driver.targetSpeedMultiplier) = (0.4f, design.rivalsSpeed); // as in a match
            if (car == Player && IsPlayerDriven) continue;
            car.activeAIBehaviourIndex = 0;
            driver.Enabled = car == Player;
        }
        await Delay.Milliseconds(500, this);
        await PlaceKeeper.Instance!.Fill(this);
        if (entry != entries) return;
        Events.UIGamePlay.RaceCountDownStarted.Call();
        // Whoever is among these gets a computer driver.
        (Races.carGO, Races.raceCars) =
            (Player.SceneObject, [.. cars.Where(car => car != Player || !IsPlayerDriven).Select(car => car.SceneObject)]);
    }

    Vehicle Bring(string id, Transform place, RacePrefab.VehiclesClass driver)
    {
        var car = CarFactory.Build(CarDesigns.Find(id)!, place.Position + 0.1f * Vector3.UnitY, place.Rotation);
        car.SceneObject.AddComponent<CarProperties>(p => (p._carData.itemID, p._carData.carName) = (id, driver.aiName));
        car.SceneObject.AddComponent<RaceCarProgress>();
        (car.Enabled, car.inRace, car.Rigidbody!.IsKinematic) = (false, true, true);
        Races.spawnedRaceCars.Add(new() { spawnedRaceCars = car.Transform, vehiclesClass = driver });
        return car;
    }

    protected override void OnFrame()
    {
        if (isFinished || !Player || Player.GetComponent<CarProperties>()?._carData.finished != true) return;
        isFinished = true;
        var place = Races.GetCurrentPlace(Races.spawnedRaceCars[RaceModeManager.PlayerSlot]) + ".";
        var time = Races.GetCurrentTime(Player.Transform);
        Result = $"{place} {time}";
        Events.UIGamePlay.RaceFinished.Call(place, time);
    }

    void ResetToCheckPoint(Transform check)
    {
        if (!Player) return;
        (Player.inCheckPoint, Player.nearCPPathPosition, Player.nearCPPathRotation) =
            (true, check.Position - 8f * check.Forward, check.Rotation);
        Player.ResetVehicle();
        Player.inCheckPoint = false;
    }
}
