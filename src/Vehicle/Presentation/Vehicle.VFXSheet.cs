namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Smoke and flames of a car.</summary>
    public sealed partial class VFXSheet(Vehicle vehicle)
    {
        readonly Vehicle vehicle = vehicle;

        public void Update() { }
        public void EmitNOSFlames(bool emit) { }
        public void ShootExhaustFlames() { }
    }
}
