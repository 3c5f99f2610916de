namespace Rigwork.Core;

/// <summary>The camera that follows the player's car; one in a scene.</summary>
public partial class VehicleFollower : ToolkitBehaviour
{
    /// <summary>km/h; below it the camera settles to its height at rest.</summary>
    public float idleMaximumSpeed = 30f;

    /// <summary>How much of its own way it goes, 0 to 1; less holds it back at the start of a race.</summary>
    public float Weight { get; set; } = 1f;

    public static VehicleFollower? Instance { get; internal set; }

    public VehicleCamera[]? Cameras => HasInternalErrors ? null : Settings.Cameras;
    public int CurrentCameraIndex => HasInternalErrors ? -1 : 0;
    public bool IsInsideVehicle => false;

    public static VehicleFollower? GetOrCreateInstance()
    {
        if (HasInternalErrors) return null;
        if (Instance) return Instance;
        var found = SceneObject.FindFirst<VehicleFollower>(includeInactive: true);
        if (found) return Instance = found;

        var holder = new SceneObject("VehicleFollower");
        new SceneObject("Camera", holder.Transform).AddComponent<Camera>();
        var hasListener = SceneObject.FindFirst<AudioListener>() != null;
        Instance = holder.AddComponent<VehicleFollower>();
        holder.AddComponent<AudioListener>().Enabled = !hasListener;
        return Instance;
    }
}
