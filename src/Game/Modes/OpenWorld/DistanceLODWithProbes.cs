using System.Collections;
using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// A cell of the open world. It loads detailed buildings and objects near the player, simplified ones a little further away, and nothing
/// beyond. Each cell checks its distance a few times per second, but not all cells in the same frame.
/// </summary>
public sealed class DistanceLODWithProbes : Component
{
    /// <summary>Hysteresis: how far the camera has to move past a limit before a level of detail is unloaded, in meters.</summary>
    const float Hysteresis = 30f;

    /// <summary>
    /// Simplified cells are also loaded around AI drivers, because their cars need something to collide with. The range is that of LOD 0
    /// plus this, in meters.
    /// </summary>
    const float AroundDrivers = 90f;

    const float MountainDistance = 650f;
    const float MinPeriod = 0.3f;
    const float MaxPeriod = 0.5f;

    [Authored]
    public string lod0Reference = "";

    [Authored]
    public string lod1Reference = "";

    /// <summary>Distance up to which LOD 0, the detailed form, is loaded, in meters. Depends on the graphics quality.</summary>
    public float lod0Distance = 100f;

    /// <summary>Distance up to which LOD 1, the simplified form, is loaded, in meters. Depends on the graphics quality.</summary>
    public float lod1Distance = 300f;

    /// <summary>Position of the cell for measuring the distance to the camera.</summary>
    public Vector3 tmpPos;

    /// <summary>Camera whose distance from the cell decides what is loaded.</summary>
    [Runtime]
    public Transform? cam;

    /// <summary>Camera to use when the player gets out of the car, if there is no camera for walking.</summary>
    [Runtime]
    public Transform? tmpCam;

    /// <summary>Camera to switch to as soon as it's in use.</summary>
    [Runtime]
    Transform? next;

    /// <summary>Position to use while there is no camera.</summary>
    [Runtime]
    public Vector3 camTmpPos;

    /// <summary>Whether the cell is visible from far away.</summary>
    public bool mountain;

    [Runtime]
    readonly CellMesh fine = new();

    [Runtime]
    readonly CellMesh plain = new();

    public SceneObject? currentInstanceLod0x => fine.Tree;
    public SceneObject? currentInstanceLod1x => plain.Tree;

    /// <summary>True once the cell has decided what to load.</summary>
    [Runtime]
    public bool HasLooked { get; private set; }
    public bool IsLoading => fine.IsLoading || plain.IsLoading;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.DriveCarButtonClicked, DriveCarButtonClicked);
        Hear(Events.UIGamePlay.GetOutCarButtonClicked, _ => LookFrom(WalkingCamera ?? tmpCam));
        Hear(Events.UIGamePlay.RaceCountDownCompleted, () => cam = DriveCamera);
    }

    protected override void OnStart()
    {
        cam = tmpCam = GamePlayManager.Mode switch
        {
            GamePlayManager.GameModeEnum.story => StoryModeManager.IsAtWheelOnly ? DriveCamera : WalkingCamera,
            GamePlayManager.GameModeEnum.parking or GamePlayManager.GameModeEnum.openworld => DriveCamera,
            _ => null,
        };
        FirstDistanceSet();
        CheckDistanceUpdate();
        var period = float.Lerp(MinPeriod, MaxPeriod, Game.Random.NextSingle());
        CallRepeating(CheckDistanceUpdate, period, period);
    }

    static Transform? WalkingCamera => GamePlayManager.Instance.Alive()?.characterCamera.Alive()?.Transform;
    static Transform? DriveCamera => GarageCameraManager.Instance.Alive()?.carDriveCamera.Alive()?.Transform;

    void DriveCarButtonClicked(SceneObject car, SceneObject character)
    {
        if (GamePlayManager.Mode != GamePlayManager.GameModeEnum.race)
            LookFrom(GamePlayManager.Instance.Alive()?.vehicleCamera.Alive()?.Transform);
    }

    void LookFrom(Transform? next)
    {
        this.next = next;
        ChangeCamera();
    }

    /// <summary>
    /// Switches to the next camera, but only once it's in use. Before that, it's still at its last position, and the buildings around the
    /// player would be unloaded and loaded again.
    /// </summary>
    void ChangeCamera()
    {
        if (
            !next
            || GamePlayManager.Instance.Alive()?.characterCamera.Alive() is { IsActiveAndEnabled: var isWalking }
                && isWalking != (next == WalkingCamera)
        )
            return;
        cam = next;
        next = null;
    }

    /// <summary>Sets the distances for the current graphics quality.</summary>
    public void FirstDistanceSet()
    {
        (lod0Distance, lod1Distance) = (PrefManager._Instance.Alive()?.GetQuality() ?? 0) switch
        {
            0 => (140f, 250f),
            1 => (190f, 370f),
            _ => (240f, 360f),
        };
        if (mountain)
            lod0Distance = lod1Distance = MountainDistance;
    }

    public void CheckDistanceUpdate()
    {
        ChangeCamera();
        var distance = Vector3.Distance(tmpPos, cam ? cam.Position : camTmpPos);
        if (distance <= lod0Distance)
            fine.Load(lod0Reference, Transform);
        else if (distance > lod0Distance + Hysteresis)
            fine.Release();
        // Within the hysteresis, LOD 0 is missing if the camera hasn't been closer before. LOD 1 is needed then.
        if (distance > lod0Distance && distance <= lod1Distance && !fine.IsHeld)
            plain.Load(lod1Reference, Transform);
        else if (distance <= lod0Distance - Hysteresis || distance > lod1Distance + Hysteresis)
            plain.Release();
        CheckDrivers();
        HasLooked = true;
    }

    /// <summary>Loads the simplified cell if an AI driver of a street race is near. The last of the four cars is the player's.</summary>
    void CheckDrivers()
    {
        if (
            GamePlayManager.Mode != GamePlayManager.GameModeEnum.race
            || RaceModeManager.Instance.Alive() is not { spawnedRaceCars: { Count: >= 4 } cars }
        )
            return;
        for (var i = 0; i < 3; i++)
        {
            if (!cars[i].spawnedRaceCars)
                return;
            if (Vector3.Distance(tmpPos, cars[i].spawnedRaceCars!.Position) <= lod0Distance + AroundDrivers)
                LoadLod0MeshBotCar(lod1Reference);
        }
    }

    public void LoadLod0MeshBotCar(string gridKey)
    {
        if (plain.IsHeld || RaceModeManager.Instance.Alive()?.lod1ReferenceBotCarList is not { } loaded || loaded.Contains(gridKey))
            return;
        loaded.Add(gridKey);
        plain.Load(gridKey, Transform);
    }

    public void LoadFine() => fine.Load(lod0Reference, Transform);

    public void HideLOD0() => fine.Release();

    public void HideLOD1() => plain.Release();

    protected override void OnDestroyed()
    {
        fine.Release();
        plain.Release();
    }
}
