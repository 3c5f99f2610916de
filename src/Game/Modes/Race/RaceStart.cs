using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Sets up the grid of a career race: the rivals first, then the player's car.</summary>
public sealed class RaceStart(MatchServer matches, CarRequest wish) : DriveStart(matches, wish)
{
    public override async Task Run()
    {
        Events.UIGamePlay.RaceCameraInitialize.Call();
        var races = RaceModeManager.Instance.Alive() ?? throw new InvalidOperationException("There are no races here.");
        var race = races.racePrefab.Alive()?.raceClass ?? throw new InvalidOperationException($"Race {races.raceIndex} can't be set up.");
        for (var i = 1; i < race.raceSpawnPoints.Length && i <= race.otherVehicles.Count; i++)
        {
            await CarModels.Prepare(race.otherVehicles[i - 1].otherVehicle);
            await Delay.NextFrame(Request.Match);
            BringRival(race, i);
        }

        var car = SpawnOwnCar(race.raceSpawnPoints[0]);
        races.spawnedRaceCars.Add(
            new()
            {
                spawnedRaceCars = car.Transform,
                vehiclesClass = new() { aiName = Network.GetName(Request.Player) ?? "" },
            }
        );
        Events.UIGamePlay.SpawnedGPCar.Call(Request.CarItemId);
        await WaitForLooks();

        var taken = TakeCar(car);
        Events.UIGamePlay.Story1DriveCar.Call();
        Events.UIGamePlay.RaceCameraInitialized.Call(car.Transform);
        await taken;
        SettleCars(car);
        CoDriver.Add(car.GetComponent<Vehicle>()!, race.aiPath, race.aiPathLeft, race.aiPathRight);
        (races.carGO, races.raceCars) = (car, [.. Request.Match.openWorldCars.Select(rival => rival.SceneObject)]);
        if (TutorialPanel.Instance.Alive() is { } tutorial)
            await tutorial.TeachBeforeStart(Request.Match);
        Events.UIGamePlay.RaceCountDownStarted.Call();
        Log.Info("RaceCountDownStarted");
    }

    void BringRival(RacePrefab.RaceClass race, int gridPosition)
    {
        var rival = race.otherVehicles[gridPosition - 1];
        var car = SpawnCar(rival.otherVehicle, race.raceSpawnPoints[gridPosition]);
        Network.Server.Spawn(car);
        Request.Match.openWorldCars.Add(car.GetComponent<NetworkIdentity>()!);
        if (TitleDataManager.Instance)
            _ = TitleDataManager.Instance.BOTSOnSuccessCustomizeDatas(
                PlayerId,
                rival.otherVehicle,
                Request.MatchId,
                NetIdOf(car),
                rival.bodyColor
            );
        RaceDrivers.SeatRival(race, rival, car.GetComponent<Vehicle>()!);
        RaceModeManager.Instance!.spawnedRaceCars.Add(new() { spawnedRaceCars = car.Transform, vehiclesClass = rival });
    }

    /// <summary>Lets all cars settle on their suspension. Their handbrakes hold them.</summary>
    void SettleCars(SceneObject own)
    {
        foreach (var rival in Request.Match.openWorldCars)
            rival.GetComponent<RigidBody>()!.IsKinematic = false;
        own.GetComponent<RigidBody>()!.IsKinematic = false;
        Events.GamePlay.RacingColliderEnabled.Call();
    }
}
