using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <remarks>The grid of a career race.</remarks>
public sealed partial class OnlineGameSpawner
{
    /// <summary>How much of the road rivals use.</summary>
    const float RivalsWidth = 0.4f;

    async Task StartRace(CareerStart start)
    {
        Events.UIGamePlay.RaceCameraInitialize.Call();
        var races = RaceModeManager.Instance.Alive() ?? throw new InvalidOperationException("There are no races here.");
        var race = races.racePrefab.Alive()?.raceClass ?? throw new InvalidOperationException($"Race {races.raceIndex} can't be set up.");
        Vehicle.raceCountDownCompleted = false;
        for (var i = 1; i < race.raceSpawnPoints.Length && i <= race.otherVehicles.Count; i++)
        {
            await CarModels.Prepare(race.otherVehicles[i - 1].otherVehicle);
            await Delay.NextFrame(start.Match);
            BringRival(start, race, i);
        }

        var car = BringOwnCar(start, race);
        races.spawnedRaceCars.Add(new()
        {
            spawnedRaceCars = car.Transform,
            vehiclesClass = new() { aiName = Network.GetName(start.Player) ?? "" },
        });
        Events.UIGamePlay.SpawnedGPCar.Call(start.CarItemId);
        await WaitForLooks(start);

        var taken = TakeCar(start, car);
        Events.UIGamePlay.Story1DriveCar.Call();
        Events.UIGamePlay.RaceCameraInitialized.Call(car.Transform);
        await taken;
        LetStand(start, car);
        SeatHelper(race, car.GetComponent<Vehicle>()!);
        (races.carGO, races.raceCars) = (car, [.. start.Match.openWorldCars.Select(rival => rival.SceneObject)]);
        Events.UIGamePlay.RaceCountDownStarted.Call();
        Log.Info("RaceCountDownStarted");
    }

    static void BringRival(CareerStart start, RacePrefab.RaceClass race, int place)
    {
        var rival = race.otherVehicles[place - 1];
        var car = BringCar(start, rival.otherVehicle, race.raceSpawnPoints[place]);
        var vehicle = car.GetComponent<Vehicle>()!;
        vehicle.activeAIBehaviourIndex = 0;
        if (car.GetComponent<VehicleAIPathFollower>() is { } driver)
        {
            driver.path = driver.pathMiddle = race.aiPath;
            (driver.pathWidthMultiplier, driver.targetSpeedMultiplier) = (RivalsWidth, race.rivalsSpeed);
            driver.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
        }
        Network.Server.Spawn(car);
        start.Match.openWorldCars.Add(car.GetComponent<NetworkIdentity>()!);
        if (TitleDataManager.Instance) _ = TitleDataManager.Instance.BOTSOnSuccessCustomizeDatas(Network.GetPlayfabID(start.Player) ?? "",
            rival.otherVehicle, start.MatchId, NetIdOf(car), rival.bodyColor);
        rival.Tune(vehicle);
        RaceModeManager.Instance!.spawnedRaceCars.Add(new() { spawnedRaceCars = car.Transform, vehiclesClass = rival });
    }

    SceneObject BringOwnCar(CareerStart start, RacePrefab.RaceClass race)
    {
        var car = BringCar(start, start.CarItemId, race.raceSpawnPoints[0]);
        GiveCar(start, car);
        if (CarManager.Instance is { IsDestroyed: false } cars)
            cars.currentCarProperties = cars.tmpCurrentCarProperties = car.GetComponent<CarProperties>();
        if (TitleDataManager.Instance is not { IsDestroyed: false } saved) return car;
        var player = Network.GetPlayfabID(start.Player) ?? "";
        saved.GetAllOnlineCustomizeData(player, start.CarItemId, start.MatchId, NetIdOf(car));
        saved.GetAllOnlineUpgradeData(player, start.CarItemId, start.MatchId, NetIdOf(car), car);
        return car;
    }

    /// <summary>All cars settle on their springs; their handbrakes hold them.</summary>
    static void LetStand(CareerStart start, SceneObject own)
    {
        foreach (var rival in start.Match.openWorldCars) rival.GetComponent<RigidBody>()!.IsKinematic = false;
        own.GetComponent<RigidBody>()!.IsKinematic = false;
        Events.GamePlay.RacingColliderEnabled.Call();
    }

    /// <summary>Beside the player sits a driver who knows the way: on-screen steering leans towards what he would do.</summary>
    static void SeatHelper(RacePrefab.RaceClass race, Vehicle car)
    {
        if (car.GetComponent<VehicleAIPathFollower>() is not { } helper) return;
        (helper.path, helper.pathLeft, helper.pathRight, helper.pathMiddle) = (race.aiPath, race.aiPathLeft, race.aiPathRight, race.aiPath);
        helper.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
        (car.activeAIBehaviourIndex, car.assistant, helper.Enabled) = (0, true, true);
        car.RefreshAIBehaviours();
    }
}
