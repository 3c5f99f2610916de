using System.Collections;

namespace ZarnStudios;

/// <summary>Loads the garage's and the game world's surroundings.</summary>
public partial class ObjectLoadManager : Component
{
    /// <summary>The path of the garage's template.</summary>
    public const string GarageEnvironment = "GARAGE_ENVIRONMENT";

    public static ObjectLoadManager? Instance;

    /// <summary>The garage's hall stands.</summary>
    [Runtime] public bool garageLoaded;

    protected override void OnCreated() => Instance = this;
    protected override void OnEnabled() => Hear(Events.Common.LoadGarage, ShowGarage);
    protected override void OnStart() => ShowGarage();

    /// <summary>The environment manager takes it away when play begins.</summary>
    void ShowGarage()
    {
        if (EnvironmentManager.Instance is not { IsDestroyed: false } environment) return;
        if (!environment.garageENV && Game.Current.Assets.Load<SceneObject>(GarageEnvironment) is { } hall)
            environment.garageENV = SceneObject.Instantiate(hall);
        garageLoaded = environment.garageENV;
    }

    /// <summary>Loads the game world in place of the garage.</summary>
    public virtual void LoadGP() { }

    /// <summary>Takes the game world away again, over several frames.</summary>
    public virtual IEnumerator HideGP() { yield break; }
}
