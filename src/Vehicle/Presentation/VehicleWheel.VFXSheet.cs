namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>The smoke, dust and skid marks of one wheel.</summary>
    public sealed partial class VFXSheet(VehicleWheel wheel)
    {
        readonly VehicleWheel wheel = wheel;

        public void Update() { }
        public void ExplodeTire() { }
    }
}
