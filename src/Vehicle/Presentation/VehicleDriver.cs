namespace Rigwork.IK;

/// <summary>The character at the wheel.</summary>
public partial class VehicleDriver : ToolkitBehaviour;
