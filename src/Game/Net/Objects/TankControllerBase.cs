using Rigwork;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>What changes on this device when the player gets or loses a car: camera, controls, the car's own work.</summary>
public abstract partial class TankControllerBase : NetworkComponent
{
    const float RayLength = 10f, GroundSeconds = 20f;

    /// <summary>The one that shows the world while nobody drives.</summary>
    [Runtime] Camera? mainCamera;

    Vehicle Vehicle => GetComponent<Vehicle>()!;
    RigidBody Body => GetComponent<RigidBody>()!;
    static Camera? CarCamera => GarageCameraManager.Instance.Alive()?.carDriveCamera.Alive();

    /// <summary>A car that its player has left stays his, but nobody drives it.</summary>
    void TakeWheel()
    {
        mainCamera = SceneObject.FindWithTag("MainCamera")?.GetComponent<Camera>();
        if (mainCamera) mainCamera.Enabled = false;
        Vehicle.activeAIBehaviourIndex = Vehicle.assistant ? 0 : -1;
        if (VehicleManager.Instance is { } manager) manager.PlayerTarget = Vehicle;
        ShowCarCamera();
    }

    /// <summary>While its driver still gets in, the picture glides from his shoulder to behind the car.</summary>
    internal void ShowFromBehind()
    {
        if (GamePlayManager.Instance.Alive()?.characterCamera.Alive() is not { } view || CarCamera?.GetComponentInParent<VehicleFollower>(true)
            is not { } rig) return;
        if (VehicleManager.Instance is { } manager) manager.PlayerTarget = Vehicle;
        CameraGlide.Begin(rig, view);
        ShowCarCamera();
        view.SceneObject.SetActive(false);
    }

    public void OnStopAuthorityLocal()
    {
        if (mainCamera) mainCamera.Enabled = true;
        if (CarCamera is { } camera) camera.SceneObject.SetActive(false);
        if (IsDestroyed) return;
        (Vehicle.Enabled, Body.IsKinematic) = (false, true);
        if (VehicleManager.Instance is { } manager && manager.PlayerTarget == Vehicle) manager.PlayerTarget = null;
    }

    void ShowCarCamera()
    {
        if (CarCamera is { } camera) camera.SceneObject.SetActive(true);
    }

    protected override void OnStartLocalPlayer()
    {
        TakeWheel();
        if (GamePlayUIManager.Instance) GamePlayUIManager.Instance.TakeCar();
        switch (GamePlayManager.Mode)
        {
            // Their starts let the car go themselves.
            case GamePlayManager.GameModeEnum.race or GamePlayManager.GameModeEnum.parking: break;
            case GamePlayManager.GameModeEnum.custom or GamePlayManager.GameModeEnum.onlineRoom:
                Free(Vehicle);
                Body.IsKinematic = false;
                break;
            default: WaitVehicleOpen(); break;
        }
    }

    protected override void OnStopLocalPlayer() => OnStopAuthorityLocal();

    static void Free(Vehicle vehicle)
    {
        if (vehicle.GetComponent<VehicleAIPathFollower>() is { } driver) driver.Enabled = false;
        (vehicle.inRace, vehicle.inStory) = (false, false);
        vehicle.Enabled = Vehicle.raceCountDownCompleted = true;
    }

    /// <summary>Somewhere in the open world: it is held until there is ground below.</summary>
    async void WaitVehicleOpen()
    {
        var hasGround = await Delay.Until(() => Physics.Raycast(Transform.Position + System.Numerics.Vector3.UnitY,
            -System.Numerics.Vector3.UnitY, out _, RayLength, 1 << Layers.Ground), GroundSeconds, this);
        if (!hasGround) Log.Error($"There is no ground under {Name}.");
        Free(Vehicle);
        Body.IsKinematic = false;
    }
}
