using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Starts a parking level, with its car at the level's starting point.</summary>
public sealed class ParkingStart(MatchServer matches, CarRequest wish) : DriveStart(matches, wish)
{
    public override async Task Run()
    {
        Events.UIGamePlay.ParkCameraInitialize.Call();
        var levels = ParkModeManager.Instance.Alive() ?? throw new InvalidOperationException("There is no parking here.");
        var level = levels.parkPrefab.Alive()?.parkClass
            ?? throw new InvalidOperationException($"Parking level {levels.parkIndex} can't be set up.");
        Events.UIGamePlay.SpawnedGPCar.Call(Request.CarItemId);
        if (GamePlayUIManager.Instance)
            GamePlayUIManager.Instance.gameStarted = true;
        if (QualityManager.Instance)
            QualityManager.Instance.CheckQuality();

        var itemId = "car" + level.carID;
        await CarModels.Prepare(itemId);
        await Delay.NextFrame(Request.Match);
        var car = SpawnCar(itemId, level.parkSpawnPoints[0]);
        var vehicle = car.GetComponent<Vehicle>()!;
        levels.carGo = vehicle;
        vehicle.mayBeWedged = true;
        GiveCar(car);
        if (TitleDataManager.Instance)
            _ = TitleDataManager.Instance.BOTSOnSuccessCustomizeDatas(PlayerId, itemId, Request.MatchId, NetIdOf(car), level.bodyColor);
        await WaitForLooks();
        car.GetComponent<CarProperties>()!.GetUpgradedCarData();
        await TakeCar(car);

        RacePrefab.Drive(vehicle);
        car.GetComponent<RigidBody>()!.IsKinematic = false;
        Events.GamePlay.RacingColliderEnabled.Call();
        Events.UIGamePlay.ParkCameraInitialized.Call(car.Transform);
        Log.Detail("park delayed completed");
        for (var i = 0; i < RacePrefab.CoveredPictures; i++)
            await Delay.NextFrame(Request.Match);
        GamePlayUIManager.Uncover();
    }
}
