namespace Rigwork.IK;

/// <summary>Where a hand or foot of the driver rests.</summary>
public partial class VehicleIKPivot : ToolkitBehaviourExtension<Vehicle>;
