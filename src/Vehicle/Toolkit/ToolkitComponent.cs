using System.Diagnostics.CodeAnalysis;

namespace Rigwork.Base;

/// <summary>Base class of the plain data that the settings and the car hold: engines, chargers, tires, lamps.</summary>
public abstract class ToolkitComponent
{
    public static ToolkitSettings Settings => ToolkitSettings.Instance!;
    public static VehicleManager? Manager => VehicleManager.Instance;
    public static VehicleUIController? UIController => VehicleUIController.Instance;
    public static VehicleFollower? Follower => VehicleFollower.Instance;
    public static AudioListener? Listener => ToolkitBehaviour.Listener;
    public static bool HasInternalErrors => ToolkitSettings.HasInternalErrors;

    public static implicit operator bool([NotNullWhen(true)] ToolkitComponent? component) => component is not null;
}
