namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>The sounds of one wheel.</summary>
    public sealed partial class SFXSheet(VehicleWheel wheel)
    {
        readonly VehicleWheel wheel = wheel;

        public void Update() { }
        public void ExplodeTire() { }
    }
}
