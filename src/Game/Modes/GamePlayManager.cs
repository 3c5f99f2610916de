using System.Numerics;
using Rigwork.Base;

namespace ZarnStudios;

/// <summary>
/// The state of the current run in the game world: its mode, whether the player drives or walks. Keeps the sky over
/// him and the minimap on him.
/// </summary>
public sealed partial class GamePlayManager : Component
{
    /// <summary>How soon the map turns after a walker, a second: he turns on the spot, far quicker than the eye follows a map.</summary>
    const float MapTurnRate = 4f;

    public static GamePlayManager? Instance;

    [Authored]
    public Transform skyDome = null!;

    [Authored]
    public Camera vehicleCamera = null!;

    [Authored]
    public Camera minimapCamera = null!;

    [Runtime]
    public Transform? playerCar;

    [Runtime]
    public Transform? character;

    [Authored]
    public Transform minimapArrow = null!;
    public bool onVehicle;

    /// <summary>Ends all per-frame work of this manager until the scene loads anew.</summary>
    public bool gameFinished;
    public Vector3 minimapPositionOffset;

    /// <summary>Degrees.</summary>
    public Vector3 minimapRotationOffset;

    [Authored]
    public Camera characterCamera = null!;

    [Authored(Optional = true)]
    public SceneObject? highTrees;
    public GameModeEnum gameModeEnum;

    /// <summary>What is up on the small map, degrees.</summary>
    [Runtime]
    float mapHeading;

    /// <summary>The current run's mode; the open world where there is none.</summary>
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
        if (gameModeEnum == GameModeEnum.openworld)
            onVehicle = true;
    }

    protected override void OnFrame()
    {
        if (gameFinished)
            return;
        if (onVehicle)
        {
            if (playerCar)
                FollowCar(playerCar);
            else
                FindPlayerCar();
        }
        else if (IsOnHisFeet)
            FollowCharacter(character!);
        else if (playerCar)
            FollowCar(playerCar);
    }

    /// <summary>Until the server lets him out his figure lies where he got in, and on his way out it turns about.</summary>
    bool IsOnHisFeet =>
        character
        && character.SceneObject.ActiveInHierarchy
        && !(playerCar && character.GetComponent<Player>() is { IsChangingSeat: true });

    public void GameModeSelect(GameModeEnum gameModeEnum) => this.gameModeEnum = gameModeEnum;

    /// <summary>The player stands at a car that he may enter.</summary>
    public void OnTriggerPlayerCar(bool enter, SceneObject target)
    {
        if (GamePlayUIManager.Instance.Alive() is { } panels)
        {
            if (panels.characterGpPanel)
                panels.characterGpPanel.tmpTarget = target;
            if (panels.carDrivePanel)
                panels.carDrivePanel.tmpTarget = target;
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
        if (characterCamera.GetComponent<CameraDriver>() is { } driver)
            driver.Enabled = false;
    }

    void FollowCar(Transform car)
    {
        var camera = vehicleCamera.Transform.Position;
        skyDome.Position = new(camera.X + minimapPositionOffset.X, skyDome.Position.Y, camera.Z);

        mapHeading = car.EulerAngles.Y;
        PlaceMap(car);
    }

    void FollowCharacter(Transform walker)
    {
        skyDome.Position = walker.Position with { Y = skyDome.Position.Y };
        mapHeading += Util.AngleBetween(mapHeading, walker.EulerAngles.Y) * (1f - MathF.Exp(-MapTurnRate * Time.Delta));
        PlaceMap(walker);
    }

    void PlaceMap(Transform player)
    {
        var offset = Vector3.Transform(minimapPositionOffset, Rotations.FromEuler(0f, mapHeading, 0f));
        minimapCamera.Transform.Position = player.Position + offset;
        minimapCamera.Transform.EulerAngles = minimapRotationOffset with { Y = mapHeading + minimapRotationOffset.Y };
        PointArrow(player);
    }

    /// <summary>The arrow lies flat and is seen from above.</summary>
    void PointArrow(Transform player)
    {
        minimapArrow.Position = player.Position;
        minimapArrow.EulerAngles = player.EulerAngles + new Vector3(90f, 0f, 90f);
    }
}
