using System.Numerics;
using Rigwork.Base;

namespace ZarnStudios;

/// <summary>
/// The state of the current run in the game world: its mode, whether the player drives or walks. Keeps the sky over
/// him and the minimap on him.
/// </summary>
public sealed partial class GamePlayManager : Component
{
    public static GamePlayManager? Instance;

    [Authored] public Transform skyDome = null!;
    [Authored] public Camera vehicleCamera = null!;
    [Authored] public Camera minimapCamera = null!;
    [Runtime] public Transform? playerCar;
    [Runtime] public Transform? character;
    [Authored] public Transform minimapArrow = null!;
    public bool onVehicle;
    /// <summary>Ends all per-frame work of this manager until the scene loads anew.</summary>
    public bool gameFinished;
    public Vector3 minimapPositionOffset;
    /// <summary>Degrees.</summary>
    public Vector3 minimapRotationOffset;
    [Authored] public Camera characterCamera = null!;
    [Authored(Optional = true)] public SceneObject? highTrees;
    public GameModeEnum gameModeEnum;

    /// <summary>Of the current run; the open world where there is none.</summary>
    public static GameModeEnum Mode => Instance.Alive()?.gameModeEnum ?? default;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.DriveCarButtonClicked, DriveCarButtonClicked);
        Hear(Events.UIGamePlay.GetOutCarButtonClicked, GetOutCarButtonClicked);
        Hear(Events.UIGamePlay.SpawnedGPCharacter, SpawnedGPCharacter);
        Hear(Events.UIGamePlay.Story1ChangeCamera, StopCameraDriver);
        Hear(Events.UIGamePlay.OpenWorldStartedAfterChangeCamera, StopCameraDriver);
    }

    protected override void OnStart()
    {
        if (gameModeEnum == GameModeEnum.openworld) onVehicle = true;
    }

    protected override void OnFrame()
    {
        if (gameFinished) return;
        if (onVehicle)
        {
            if (playerCar) FollowCar(playerCar);
            else FindPlayerCar();
        }
        else if (character) FollowCharacter(character);
    }

    public void GameModeSelect(GameModeEnum gameModeEnum) => this.gameModeEnum = gameModeEnum;

    /// <summary>The player stands at a car that he may enter.</summary>
    public void OnTriggerPlayerCar(bool enter, SceneObject target)
    {
        if (GamePlayUIManager.Instance.Alive() is { } panels)
        {
            if (panels.characterGpPanel) panels.characterGpPanel.tmpTarget = target;
            if (panels.carDrivePanel) panels.carDrivePanel.tmpTarget = target;
        }
        playerCar = target.Transform;
    }

    void DriveCarButtonClicked(SceneObject car, SceneObject driver) => Sit(car.Transform);

    /// <summary>Sky and map follow this car from now on.</summary>
    public void Sit(Transform car) => (onVehicle, playerCar) = (true, car);

    void GetOutCarButtonClicked(SceneObject car) => onVehicle = false;
    void SpawnedGPCharacter(SceneObject player) => character = player.Transform;

    /// <summary>In the open world nobody tells which car the player starts in.</summary>
    void FindPlayerCar()
    {
        if (gameModeEnum == GameModeEnum.openworld && ToolkitBehaviour.Manager.Alive() is { } vehicles && vehicles.PlayerTarget)
            playerCar = vehicles.PlayerTarget.Transform;
    }

    void StopCameraDriver()
    {
        if (characterCamera.GetComponent<CameraDriver>() is { } driver) driver.Enabled = false;
    }

    void FollowCar(Transform car)
    {
        var camera = vehicleCamera.Transform.Position;
        skyDome.Position = new(camera.X + minimapPositionOffset.X, skyDome.Position.Y, camera.Z);

        var heading = car.EulerAngles.Y;
        minimapCamera.Transform.Position = car.Position + Vector3.Transform(minimapPositionOffset, Rotations.FromEuler(0f, heading, 0f));
        minimapCamera.Transform.EulerAngles = minimapRotationOffset with { Y = heading + minimapRotationOffset.Y };
        PointArrow(car);
    }

    void FollowCharacter(Transform walker)
    {
        skyDome.Position = walker.Position with { Y = skyDome.Position.Y };
        minimapCamera.Transform.Position =
            walker.Position + walker.Forward * minimapPositionOffset.X + Vector3.UnitY * minimapPositionOffset.Y;
        minimapCamera.Transform.EulerAngles = walker.EulerAngles + minimapRotationOffset;
        PointArrow(walker);
    }

    /// <summary>The arrow lies flat and is seen from above.</summary>
    void PointArrow(Transform player)
    {
        minimapArrow.Position = player.Position;
        minimapArrow.EulerAngles = player.EulerAngles + new Vector3(90f, 0f, 90f);
    }
}
