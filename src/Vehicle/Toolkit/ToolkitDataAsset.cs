namespace Rigwork.Base;

/// <summary>Base class of the toolkit's shared settings.</summary>
public abstract class ToolkitDataAsset : DataAsset
{
    public static ToolkitSettings Settings => ToolkitSettings.Instance!;
    public static VehicleManager? Manager => VehicleManager.Instance;
    public static VehicleUIController? UIController => VehicleUIController.Instance;
    public static VehicleFollower? Follower => VehicleFollower.Instance;
    public static AudioListener? Listener => ToolkitBehaviour.Listener;
}
