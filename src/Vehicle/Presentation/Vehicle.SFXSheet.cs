namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>All sounds of a car.</summary>
    public sealed partial class SFXSheet(Vehicle vehicle) : IDisposable
    {
        readonly Vehicle vehicle = vehicle;

        public VehicleAudioSource? engineStartingSource;

        public void Update() { }
        public void EngineStart() { }
        public void GearboxShiftUp() { }
        public void GearboxShiftDown() { }
        public void TurbochargerGearBlowout() { }
        public void SuperchargerGearBlowout() { }
        public VehicleAudioSource? ExhaustPop() => null;
        public VehicleAudioSource? ExhaustGurgle() => null;
        public void NOSStart() { }
        public void IndicatorChange() { }
        public void Dispose() { }
    }
}
