using System.Collections;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>Loads the garage's and the game world's surroundings; one of them stands at a time.</summary>
public class ObjectLoadManager : Component
{
    /// <summary>The path of the garage's template.</summary>
    public const string GarageEnvironment = "GARAGE_ENVIRONMENT";

    /// <summary>The path of the open world's template.</summary>
    public const string GameEnvironment = "GP_ENVIRONMENT";

    /// <summary>Who waits longer for his race is told and goes home.</summary>
    const float LongestLoading = 15f,
        LoadingPoll = 0.5f;

    public static ObjectLoadManager? Instance;

    /// <summary>The garage's hall stands.</summary>
    [Runtime]
    public bool garageLoaded;

    /// <summary>The open world; a race and a parking level have places of their own.</summary>
    [Runtime]
    public SceneObject? gpOBJ;

    [Runtime]
    SceneObject? ground;

    /// <summary>Goes up with each way into the open world and out of it.</summary>
    [Runtime]
    int worlds;

    [Runtime]
    Routine? watch;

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

    /// <summary>The environment manager takes it away when play begins.</summary>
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

    /// <summary>The game world in place of the garage. The modes bring their places; this sees to it that they come.</summary>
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

    /// <summary>Its ground is made meanwhile, on another thread.</summary>
    IEnumerator LoadWorld()
    {
        if (gpOBJ)
            yield break;
        var wanted = ++worlds;
        if (PlaceKeeper.Instance)
            ground = PlaceKeeper.Instance.Show(CityGround.Scenery, GPSpawnManager.Beginning);
        var planning = Background.Run(CityPlan.Get);
        while (!planning.IsCompleted)
            yield return null;
        if (wanted != worlds)
            yield break; // The player has gone home.
        // The houses at the start come first.
        if (GarageCameraManager.Instance.Alive()?.carDriveCamera.Alive() is { } eye)
            eye.Transform.Position = GPSpawnManager.Beginning;
        if (Game.Current.Assets.Load<SceneObject>(GameEnvironment) is { } template)
            gpOBJ = SceneObject.Instantiate(template);
        else
            Log.Warning("Prefab Resources klasöründe bulunamadı!");
    }

    IEnumerator WatchLoading()
    {
        for (var waited = 0f; waited < LongestLoading; waited += LoadingPoll)
        {
            yield return Wait.RealSeconds(LoadingPoll);
            if (!PlaceKeeper.Instance || PlaceKeeper.Instance.IsComplete && (!ground || gpOBJ))
                yield break;
        }
        Log.Warning("The place isn't there in time.");
        new PopupViewer().ShowSimplePopup(new("Sorry", "This place can't be loaded just now."));
        if (EnvironmentManager.Instance)
            EnvironmentManager.Instance.LoadGarage();
    }

    /// <summary>Takes away what is there now, whatever comes next: the cells first, a little each frame.</summary>
    public IEnumerator HideGP()
    {
        worlds++;
        if (ground && PlaceKeeper.Instance)
            PlaceKeeper.Instance.PutAway(ground);
        ground = null;
        if (!gpOBJ)
            yield break;
        var old = gpOBJ;
        gpOBJ = null;
        if (old.GetComponent<GP_Environment>() is { } world)
        {
            world.Close();
            while (world && !world.IsClosed)
                yield return null;
        }
        Destroy(old);
        MemoryCleaning.RunInSight();
    }
}
