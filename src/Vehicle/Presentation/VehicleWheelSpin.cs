namespace Rigwork.VFX;

/// <summary>Blurs a fast wheel.</summary>
public partial class VehicleWheelSpin : ToolkitBehaviour
{
    public void Restart() { }

    public SpinMaterialModule? GetSpinMaterial(int materialIndex) => null;

    public sealed partial class SpinMaterialModule
    {
        public Material? RuntimeSpinMaterial { get; internal set; }
    }
}
