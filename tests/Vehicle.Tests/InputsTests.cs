using Rigwork.Core;

namespace VehicleTests;

/// <summary>Calculates throttle, brake, and clutch from the pedals, without driving.</summary>
public class InputsTests
{
    [Theory]
    [InlineData("forward", 0.8f, 0.1f, 0.8f, 0.8f, 0.1f)]
    [InlineData("reverse", 0.2f, 0.9f, 0.9f, 0.9f, 0.2f)]
    [InlineData("reverse by hand", 0.2f, 0.9f, 0.2f, 0.2f, 0.9f)]
    [InlineData("engine off", 1f, 0f, 0f, 0f, 0f)]
    [InlineData("nitrous", 0.3f, 0f, 1f, 1f, 0f)]
    [InlineData("rev limit", 0.7f, 0f, 0.7f, 0f, 0f)]
    public void Pedal_functions_depend_on_the_state_of_the_car(
        string state,
        float throttlePedal,
        float brakePedal,
        float expectedRawThrottle,
        float expectedThrottle,
        float expectedBrake
    )
    {
        using var drive = new DrivingGame();
        var inputs = new Vehicle.InputsAccess
        {
            FuelPedal = throttlePedal,
            BrakePedal = brakePedal,
            Direction = 1,
        };
        var stats = new Vehicle.StatsAccess
        {
            isEngineRunning = state != "engine off",
            isNOSActive = state == "nitrous",
            isRevLimiting = state == "rev limit",
            isReversing = state.StartsWith("reverse"),
        };
        Resolve(drive.Car, ref inputs, stats, 0.02f, isManual: state == "reverse by hand");
        Assert.Equal((expectedRawThrottle, expectedThrottle, expectedBrake), (inputs.RawFuel, inputs.Fuel, inputs.Brake));
    }

    [Fact]
    public void The_clutch_opens_for_a_gear_change_and_closes_after_it()
    {
        using var drive = new DrivingGame();
        var inputs = new Vehicle.InputsAccess { Direction = 1 };
        var (change, drives) = (new Vehicle.StatsAccess { isChangingGear = true }, new Vehicle.StatsAccess());
        Resolve(drive.Car, ref inputs, change, 0.025f);
        Assert.Equal(0.5f, inputs.Clutch, 3);
        Resolve(drive.Car, ref inputs, change, 0.05f);
        Assert.Equal(1f, inputs.Clutch);
        Resolve(drive.Car, ref inputs, drives, 0.05f);
        Assert.Equal(0f, inputs.Clutch);
        inputs.Handbrake = 1f;
        Resolve(drive.Car, ref inputs, drives, 0.05f);
        Assert.Equal(1f, inputs.Clutch);
    }

    static void Resolve(Vehicle car, ref Vehicle.InputsAccess inputs, in Vehicle.StatsAccess stats, float seconds, bool isManual = false) =>
        new Vehicle.InputsAccess.UpdateJob
        {
            inputs = ref inputs,
            stats = ref stats,
            transmission = ref car.transmissionAccess,
            deltaTime = seconds,
            manualTransmission = isManual,
        }.Execute();
}
