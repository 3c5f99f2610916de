namespace Rigwork.Base;

/// <summary>
/// Base class of the car's components. Each has a <c>Restart</c> method that clears <see cref="Awaken"/>, returns early if anything it
/// needs is missing, and sets <see cref="Awaken"/> at the end. Until then, the component does nothing.
/// </summary>
public abstract class ToolkitBehaviour : Component
{
    /// <summary>Whether the component has started successfully.</summary>
    [Runtime]
    public bool Awaken;

    /// <summary>Null until loaded, so check <see cref="HasInternalErrors"/> first.</summary>
    public static ToolkitSettings Settings => ToolkitSettings.Instance!;

    public static VehicleManager? Manager => VehicleManager.Instance;
    public static VehicleUIController? UIController => VehicleUIController.Instance;
    public static VehicleFollower? Follower => VehicleFollower.Instance;
    public static AudioListener? Listener => Game.Current.Sound.Listener;
    public static bool HasInternalErrors => ToolkitSettings.HasInternalErrors;
    public static bool IsSetupDone => ToolkitInfo.IsSetupDone;

    /// <summary>Returns the object that holds the manager and the HUD, or null if the settings are invalid.</summary>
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
