namespace Rigwork.UI;

/// <summary>Speed meters and on-screen driving controls; one in a scene.</summary>
public partial class VehicleUIController : ToolkitBehaviour
{
    public static VehicleUIController? Instance { get; internal set; }
}
