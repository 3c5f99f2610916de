using Rigwork.Core;

namespace ZarnStudios;

/// <remarks>The car of a parking level.</remarks>
public sealed partial class OnlineGameSpawner
{
    async Task StartParking(CareerStart start)
    {
        Events.UIGamePlay.ParkCameraInitialize.Call();
        var levels = ParkModeManager.Instance.Alive() ?? throw new InvalidOperationException("There is no parking here.");
        var level = levels.parkPrefab.Alive()?.parkClass
            ?? throw new InvalidOperationException($"Parking level {levels.parkIndex} can't be set up.");
        Events.UIGamePlay.SpawnedGPCar.Call(start.CarItemId);
        if (GamePlayUIManager.Instance) GamePlayUIManager.Instance.gameStarted = true;
        if (QualityManager.Instance) QualityManager.Instance.CheckQuality();

        var itemId = "car" + level.carID;
        await CarModels.Prepare(itemId);
        await Delay.NextFrame(start.Match);
        var car = BringCar(start, itemId, level.parkSpawnPoints[0]);
        var vehicle = car.GetComponent<Vehicle>()!;
        levels.carGo = vehicle;
        Vehicle.raceCountDownCompleted = false;
        GiveCar(start, car);
        if (TitleDataManager.Instance)
            _ = TitleDataManager.Instance.BOTSOnSuccessCustomizeDatas(Network.GetPlayfabID(start.Player) ?? "", itemId,
                start.MatchId, NetIdOf(car), level.bodyColor);
        await WaitForLooks(start);
        car.GetComponent<CarProperties>()!.GetUpgradedCarData();
        await TakeCar(start, car);

        vehicle.Enabled = true;
        vehicle.RunEngine();
        car.GetComponent<RigidBody>()!.IsKinematic = false;
        Vehicle.raceCountDownCompleted = true;
        Events.GamePlay.RacingColliderEnabled.Call();
        Events.UIGamePlay.ParkCameraInitialized.Call(car.Transform);
        Log.Info("park delayed completed");
        for (var i = 0; i < RacePrefab.CoveredPictures; i++) await Delay.NextFrame(start.Match);
        GamePlayUIManager.Uncover();
    }
}
