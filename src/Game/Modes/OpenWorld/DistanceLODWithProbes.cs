using System.Collections;
using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// A cell of the open world: its houses and things stand while the player is near, plain forms of them a little further
/// out, and nothing beyond. Each looks at its distance a few times a second, at moments of its own.
/// </summary>
public sealed class DistanceLODWithProbes : Component
{
    /// <summary>Metres that the player has to go back before anything is taken away.</summary>
    const float Band = 30f;

    /// <summary>At the start there may be fine and plain cells side by side.</summary>
    const float StartBand = 5f;

    /// <summary>Metres by which plain cells reach further than fine ones around computer drivers, who need something to touch.</summary>
    const float AroundDrivers = 90f;
    const float MountainDistance = 650f;
    const float ShortestPeriod = 0.3f,
        LongestPeriod = 0.5f;

    [Authored]
    public string lod0Reference = "",
        lod1Reference = "";

    /// <summary>Metres up to which the fine and the plain form stand; the picture's quality says how far.</summary>
    public float lod0Distance = 100f,
        lod1Distance = 300f;

    /// <summary>From where distances are measured.</summary>
    public Vector3 tmpPos;

    /// <summary>Whose distance counts, and who counts again once the player leaves his car.</summary>
    [Runtime]
    public Transform? cam,
        tmpCam;

    /// <summary>Whose will count.</summary>
    [Runtime]
    Transform? next;

    /// <summary>What counts while there is no camera.</summary>
    [Runtime]
    public Vector3 camTmpPos;

    /// <summary>It is seen from afar.</summary>
    public bool mountain;

    [Runtime]
    readonly CellMesh fine = new(),
        plain = new();

    public SceneObject? currentInstanceLod0x => fine.Tree;
    public SceneObject? currentInstanceLod1x => plain.Tree;

    /// <summary>It knows what is to stand here.</summary>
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
        Check(StartBand);
        var period = float.Lerp(ShortestPeriod, LongestPeriod, Game.Random.NextSingle());
        CallRepeating(nameof(CheckDistanceUpdate), period, period);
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
    /// Only once the world is seen from there: until then that camera is wherever it was last, and the houses around the player would
    /// go and come again.
    /// </summary>
    void ChangeCamera()
    {
        if (
            !next
            || GamePlayManager.Instance.Alive()?.characterCamera.Alive() is { IsActiveAndEnabled: var isWalking }
                && isWalking != (next == WalkingCamera)
        )
            return;
        (cam, next) = (next, null);
    }

    /// <summary>As far as the picture's quality allows.</summary>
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

    public void CheckDistanceUpdate() => Check(Band);

    void Check(float band)
    {
        ChangeCamera();
        var distance = Vector3.Distance(tmpPos, cam ? cam.Position : camTmpPos);
        if (distance <= lod0Distance)
            fine.Load(lod0Reference, Transform);
        else if (distance > lod0Distance + Band)
            fine.Release();
        if (distance > lod0Distance + band && distance <= lod1Distance)
            plain.Load(lod1Reference, Transform);
        else if (distance <= lod0Distance - Band || distance > lod1Distance + Band)
            plain.Release();
        CheckDrivers();
        HasLooked = true;
    }

    /// <summary>The computer drivers of a race through the streets; the last of the four cars is the player's.</summary>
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
