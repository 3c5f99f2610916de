namespace Rigwork.Base;

/// <summary>
/// Base of every component of the car. Each has a <c>Restart</c> that clears <see cref="Awaken"/> first, stops where
/// something it needs is missing, and sets it last; until then it does no work.
/// </summary>
public abstract class ToolkitBehaviour : Component
{
    /// <summary>Started with success.</summary>
    [Runtime]
    public bool Awaken;

    /// <summary>Absent until loaded: look at <see cref="HasInternalErrors"/> first.</summary>
    public static ToolkitSettings Settings => ToolkitSettings.Instance!;
    public static VehicleManager? Manager => VehicleManager.Instance;
    public static VehicleUIController? UIController => VehicleUIController.Instance;
    public static VehicleFollower? Follower => VehicleFollower.Instance;
    public static AudioListener? Listener => Game.Current.Sound.Listener;
    public static bool HasInternalErrors => ToolkitSettings.HasInternalErrors;
    public static bool IsSetupDone => ToolkitInfo.IsSetupDone;

    /// <summary>The object that carries the manager and the driving display; none while the settings are unusable.</summary>
    public static SceneObject? GetOrCreateGameController()
    {
        if (HasInternalErrors)
            return null;
        var tag = Settings.gameControllerTag;
        var name = "_" + tag;
        var controller = SceneObject.Find(name);
        if (!controller)
            controller = SceneObject.FindWithTag(tag);
        if (!controller)
            controller = new SceneObject(name);
        controller.Tag = tag;
        return controller;
    }
}
