using Rigwork;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Changes camera, controls, and simulation on this machine when the player gets into a car or leaves it.</summary>
public abstract partial class TankControllerBase : NetworkComponent
{
    /// <summary>Shows the world while the player isn't driving.</summary>
    [Runtime]
    Camera? mainCamera;

    Vehicle Vehicle => GetComponent<Vehicle>()!;
    RigidBody Body => GetComponent<RigidBody>()!;
    static Camera? CarCamera => GarageCameraManager.Instance.Alive()?.carDriveCamera.Alive();

    /// <summary>Gives the player the car's controls and camera.</summary>
    void TakeWheel()
    {
        mainCamera = SceneObject.FindWithTag("MainCamera")?.GetComponent<Camera>();
        if (mainCamera)
            mainCamera.Enabled = false;
        Vehicle.activeAIBehaviourIndex = Vehicle.assistant ? 0 : -1;
        if (VehicleManager.Instance is { } manager)
            manager.PlayerTarget = Vehicle;
        ShowCarCamera();
    }

    /// <summary>Moves the view from the driver's shoulder to behind the car while the driver is still getting in.</summary>
    internal void ShowFromBehind()
    {
        if (
            GamePlayManager.Instance.Alive()?.characterCamera.Alive() is not { } view
            || CarCamera?.GetComponentInParent<VehicleFollower>(includeInactive: true) is not { } rig
        )
            return;
        if (VehicleManager.Instance is { } manager)
            manager.PlayerTarget = Vehicle;
        CameraGlide.Begin(rig, view);
        ShowCarCamera();
        view.SceneObject.SetActive(false);
    }

    public void OnStopAuthorityLocal()
    {
        if (mainCamera)
            mainCamera.Enabled = true;
        if (CarCamera is { } camera)
            camera.SceneObject.SetActive(false);
        if (IsDestroyed)
            return;
        Vehicle.HideAllCamera(); // Otherwise, a player who used the cockpit camera would keep it on foot.
        Vehicle.TurnKey(on: false);
        Vehicle.Enabled = false;
        Body.IsKinematic = true;
        if (VehicleManager.Instance is { } manager && manager.PlayerTarget == Vehicle)
            manager.PlayerTarget = null;
    }

    void ShowCarCamera()
    {
        if (CarCamera is { } camera)
            camera.SceneObject.SetActive(true);
    }

    protected override void OnStartLocalPlayer()
    {
        TakeWheel();
        if (GamePlayManager.Instance)
            GamePlayManager.Instance.SetPlayerCar(Transform);
        if (GamePlayUIManager.Instance)
            GamePlayUIManager.Instance.TakeCar();
        if (!IsServer)
            FetchUpgrades();
        switch (GamePlayManager.Mode)
        {
            // The start of the race or parking stage releases the car.
            case GamePlayManager.GameModeEnum.race or GamePlayManager.GameModeEnum.parking:
                break;
            case GamePlayManager.GameModeEnum.onlineRace:
                if (NetworkOnlineRaceManager.Instance is { IsDestroyed: false, IsGathering: true })
                    Vehicle.raceCountDownCompleted = false;
                break;
            case GamePlayManager.GameModeEnum.story when StoryModeManager.Instance is { IsDestroyed: false, Step: MissionStep.Entering }:
                break;
            default:
                WaitVehicleOpen();
                break;
        }
    }

    protected override void OnStopLocalPlayer() => OnStopAuthorityLocal();

    /// <summary>
    /// Fetches the car's upgrades from the player's account. The server doesn't know them, and this machine simulates the car.
    /// </summary>
    void FetchUpgrades()
    {
        if (TitleDataManager.Instance.Alive() is not { } saved || GetComponent<CarProperties>() is not { } car)
            return;
        if (CarManager.Instance.Alive() is { } cars)
            cars.currentCarProperties = cars.tmpCurrentCarProperties = car;
        saved.GetAllOnlineUpgradeData(
            PrefManager._Instance.Alive()?.GetPlayfabID() ?? "",
            car._carData.itemID,
            Identity.MatchId,
            Identity.NetId,
            SceneObject
        );
    }

    static void Free(Vehicle vehicle)
    {
        if (vehicle.GetComponent<VehicleAIPathFollower>() is { } driver)
            driver.Enabled = false;
        vehicle.inRace = false;
        vehicle.inStory = false;
        vehicle.Enabled = vehicle.raceCountDownCompleted = true;
    }

    /// <summary>Holds the car until the open world is ready.</summary>
    async void WaitVehicleOpen()
    {
        await Arrival.Wait(Vehicle);
        if (IsLocalPlayer)
            LetGo(); // Not if the player has left the car in the meantime.
    }

    /// <summary>Releases the car to the player.</summary>
    internal void LetGo()
    {
        Free(Vehicle);
        Body.IsKinematic = false;
        if (!Arrival.Show())
        {
            Vehicle.TurnKey(on: true);
            return;
        }
        Vehicle.RunEngine();
        if (GPCameraManager.Instance.Alive() is { } cameras)
            cameras.ShowCity(Vehicle);
    }
}
