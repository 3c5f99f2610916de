using Rigwork.Core;
using ZarnEngine;

namespace VehicleTests;

public class DrivingTests(Xunit.Abstractions.ITestOutputHelper output)
{
    [Fact]
    public void Try()
    {
        using var drive = new DrivingGame();
        var car = drive.Car;
        void Tell(string what) { ref readonly var s = ref car.Stats; output.WriteLine($"{what}: awake {car.Awaken} run {s.isEngineRunning} {s.currentSpeed:0.0} km/h gear {car.CurrentGearToString} {s.engineRPM:0} RPM torque {s.engineTorque:0} wheel {s.wheelTorque:0} slip {s.averageRearWheelsForwardSlip:0.00} y {car.Transform.Position.Y:0.000} x {car.Transform.Position.X:0.0} stat {s.isStationary} clutch {car.Inputs.Clutch:0.00}"); }
        Tell("start");
        drive.Seconds(2); Tell("rest");
        drive.Hold(Key.W);
        for (var i = 0; i < 40; i++) { drive.Seconds(i < 20 ? 0.5f : 2f); Tell($"W"); }
        drive.Release(Key.W); drive.Hold(Key.S);
        for (var i = 0; i < 20; i++) { drive.Seconds(0.5f); Tell($"S"); }
        foreach (var e in drive.Errors) output.WriteLine(e);
    }
}
