using Rigwork;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>What changes on this device when the player gets or loses a car: camera, controls, the car's own work.</summary>
public abstract partial class TankControllerBase : NetworkComponent
{
    /// <summary>The one that shows the world while nobody drives.</summary>
    [Runtime]
    Camera? mainCamera;

    Vehicle Vehicle => GetComponent<Vehicle>()!;
    RigidBody Body => GetComponent<RigidBody>()!;
    static Camera? CarCamera => GarageCameraManager.Instance.Alive()?.carDriveCamera.Alive();

    /// <summary>A car that its player has left stays his, but nobody drives it.</summary>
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

    /// <summary>While its driver still gets in, the picture glides from his shoulder to behind the car.</summary>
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
        Vehicle.HideAllCamera(); // Who looked through the windscreen would see the car's view on foot, and not himself.
        Vehicle.TurnKey(on: false);
        (Vehicle.Enabled, Body.IsKinematic) = (false, true);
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
            GamePlayManager.Instance.Sit(Transform);
        if (GamePlayUIManager.Instance)
            GamePlayUIManager.Instance.TakeCar();
        if (!IsServer)
            FetchUpgrades();
        switch (GamePlayManager.Mode)
        {
            // Their starts let the car go themselves.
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

    /// <summary>The server knows the car's looks only: how it drives is worked out here.</summary>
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
        (vehicle.inRace, vehicle.inStory) = (false, false);
        vehicle.Enabled = vehicle.raceCountDownCompleted = true;
    }

    /// <summary>Somewhere in the open world: it is held until the world stands.</summary>
    async void WaitVehicleOpen()
    {
        await Arrival.Wait(Vehicle);
        if (IsLocalPlayer)
            LetGo(); // Else he has left already.
    }

    /// <summary>From now on the player drives.</summary>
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
