namespace Rigwork.AI;

/// <summary>A computer driver that follows a path.</summary>
public sealed partial class VehicleAIPathFollower : VehicleAIBehaviour
{
    public VehicleAIPath? path, pathMiddle, pathLeft, pathRight;

    public override void OnUpdate(ref Vehicle.InputsAccess inputs) { }
}
