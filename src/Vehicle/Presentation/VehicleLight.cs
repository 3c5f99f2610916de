namespace Rigwork.Base;

/// <summary>A lamp of the car.</summary>
public partial class VehicleLight : ToolkitComponent
{
    public void Restart() { }
    public void Update() { }
}
