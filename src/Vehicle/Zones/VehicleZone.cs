namespace Rigwork.Core;

/// <summary>A stretch of the world that does something to the vehicles inside its trigger.</summary>
public abstract partial class VehicleZone : ToolkitBehaviour
{
    [Runtime] Collider? ownCollider;

    public Collider? collider => ownCollider ? ownCollider : ownCollider = GetComponent<Collider>();
}
