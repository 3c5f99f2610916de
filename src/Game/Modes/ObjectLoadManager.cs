using System.Collections;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>Loads the surroundings of the garage and of the game world. Only one of them exists at a time.</summary>
public class ObjectLoadManager : Component
{
    /// <summary>Path of the garage's template.</summary>
    public const string GarageEnvironment = "GARAGE_ENVIRONMENT";

    /// <summary>Path of the open world's template.</summary>
    public const string GameEnvironment = "GP_ENVIRONMENT";

    /// <summary>
    /// Seconds after which the player gets a message and returns to the garage if something is missing and nothing is being loaded.
    /// </summary>
    const float LoadingTimeoutSeconds = 15f;

    /// <summary>Seconds between two checks of whether loading is complete.</summary>
    const float LoadingPoll = 0.5f;

    public static ObjectLoadManager? Instance;

    /// <summary>True once the garage is loaded.</summary>
    [Runtime]
    public bool garageLoaded;

    /// <summary>The open world. Races and parking stages have their own scenery.</summary>
    [Runtime]
    public SceneObject? gpOBJ;

    [Runtime]
    SceneObject? ground;

    /// <summary>The open world that is being removed.</summary>
    [Runtime]
    SceneObject? leaving;

    /// <summary>Increases whenever the open world starts loading or is removed. Loads that began earlier then stop.</summary>
    [Runtime]
    int loadNumber;

    [Runtime]
    Routine? watch;

    /// <summary>Whether the garage is loaded, and nothing of the last drive is visible in it anymore.</summary>
    public bool IsGarageClear => garageLoaded && !leaving && PlaceKeeper.Instance is not { IsDestroyed: false, IsClearing: true };

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(Events.Common.LoadGarage, LoadGarage);
        Hear(Events.Common.NextRace, _ => HideWorld());
        Hear(Events.Common.NextPark, HideWorld);
    }

    protected override void OnStart() => ShowGarage();

    void LoadGarage()
    {
        HideWorld();
        ShowGarage();
    }

    /// <summary>Loads the garage, which the environment manager removes when a drive begins.</summary>
    void ShowGarage()
    {
        if (EnvironmentManager.Instance.Alive() is not { } environment)
            return;
        if (!environment.garageENV && Game.Current.Assets.Load<SceneObject>(GarageEnvironment) is { } hall)
            environment.garageENV = SceneObject.Instantiate(hall);
        garageLoaded = environment.garageENV;
    }

    void HideWorld()
    {
        StopRoutine(watch);
        StartRoutine(HideGP());
        if (GP_Environment.Instance)
            StartRoutine(GP_Environment.Instance.HidePoliceOffice());
        if (ParkModeManager.Instance)
            StartRoutine(ParkModeManager.Instance.Hide());
        if (RaceModeManager.Instance)
            StartRoutine(RaceModeManager.Instance.Hide());
    }

    /// <summary>
    /// Loads the open world if the mode needs it, and watches the loading. Races and parking stages load their own scenery.
    /// </summary>
    public virtual void LoadGP()
    {
        StopRoutine(watch);
        if (
            GamePlayManager.Mode
            is not (GamePlayManager.GameModeEnum.race or GamePlayManager.GameModeEnum.parking or GamePlayManager.GameModeEnum.onlineRace)
        )
            StartRoutine(LoadWorld());
        watch = StartRoutine(WatchLoading());
    }

    /// <summary>Loads the open world, while its ground is generated on another thread.</summary>
    IEnumerator LoadWorld()
    {
        if (gpOBJ)
            yield break;
        var wanted = ++loadNumber;
        if (PlaceKeeper.Instance)
            ground = PlaceKeeper.Instance.Show(CityGround.Scenery, GPSpawnManager.Beginning);
        var planning = Background.Run(CityPlan.Get);
        while (!planning.IsCompleted)
            yield return null;
        if (wanted != loadNumber)
            yield break; // The player has returned to the garage.
        // The buildings near the camera load first, so move it to the start.
        if (GarageCameraManager.Instance.Alive()?.carDriveCamera.Alive() is { } eye)
            eye.Transform.Position = GPSpawnManager.Beginning;
        if (Game.Current.Assets.Load<SceneObject>(GameEnvironment) is { } template)
            gpOBJ = SceneObject.Instantiate(template);
        else
            Log.Warning("Prefab Resources klasöründe bulunamadı!");
    }

    IEnumerator WatchLoading()
    {
        for (var waited = 0f; waited < LoadingTimeoutSeconds; waited += LoadingPoll)
        {
            yield return Wait.RealSeconds(LoadingPoll);
            if (!PlaceKeeper.Instance || PlaceKeeper.Instance.IsComplete && (!ground || gpOBJ))
                yield break;
            if (PlaceKeeper.Instance.IsLoading)
                waited = 0f; // A slow computer gets as long as it needs.
        }
        Log.Warning("The location wasn't loaded in time.");
        new PopupViewer().ShowSimplePopup(new("Sorry", "This place can't be loaded right now."));
        if (EnvironmentManager.Instance)
            EnvironmentManager.Instance.LoadGarage();
    }

    /// <summary>Removes the open world. Its cells are removed first, a few in each frame.</summary>
    public IEnumerator HideGP()
    {
        loadNumber++;
        if (ground && PlaceKeeper.Instance)
            PlaceKeeper.Instance.PutAway(ground);
        ground = null;
        if (!gpOBJ)
            yield break;
        var old = gpOBJ;
        leaving = old;
        gpOBJ = null;
        if (old.GetComponent<GP_Environment>() is { } world)
        {
            world.Close();
            while (world && !world.IsClosed)
                yield return null;
        }
        Destroy(old);
        MemoryCleaning.RunInBackground();
    }
}
