namespace Rigwork.AI;

/// <summary>The road that computer drivers follow.</summary>
public partial class VehicleAIPath : ToolkitBehaviour;
