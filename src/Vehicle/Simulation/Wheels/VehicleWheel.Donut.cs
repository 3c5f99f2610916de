namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>Rate at which the donut aid fades in, per second.</summary>
    internal const float DonutRise = 1.618f;

    /// <summary>Rate at which the donut aid fades out, per second.</summary>
    internal const float DonutFall = 3.5244f;

    [Runtime]
    float donutIntensity;

    [Runtime]
    float donutDirection;

    /// <summary>Lets a spinning driven wheel slide sideways when the driver wants to make a donut.</summary>
    void UpdateDonut()
    {
        var vehicle = vehicleInstance!;
        if (!isMotor || !vehicle.CanDonut || vehicle.Behaviour.vehicleType == Vehicle.VehicleType.HeavyTruck)
            return;

        ref readonly var stats = ref vehicle.stats;
        var yawRate = LocalAngularVelocity.Y;
        donutDirection = Utility.Lerp(
            donutDirection,
            Utility.Clamp01(MathF.Sign(yawRate) * MathF.Sign(stats.steerAngle)),
            Time.PhysicsStep
        );

        var slowness = 1f - Utility.Clamp01(stats.currentSpeed * vehicle.inputs.Direction / 60f);
        var steering = stats.maximumSteerAngle == 0f ? 0f : MathF.Abs(stats.steerAngle / stats.maximumSteerAngle);
        var power = stats.wheelPower / MathF.Max(vehicle.engineAccess.power, stats.rawEnginePower);
        var sliding = Utility.Clamp01(-MathF.Sign(yawRate) * stats.averageMotorWheelsSmoothSidewaysSlip);
        var target =
            slowness
            * Utility.Clamp01(Speed)
            * steering
            * power
            * sliding
            * donutDirection
            * vehicle.Stability.HandlingRate
            * (stats.engineRPM / vehicle.behaviourAccess.peakTorqueRPM)
            / MathF.Max(MathF.Abs(yawRate), 0.1f);

        donutIntensity = Utility.Lerp(donutIntensity, target, Time.PhysicsStep * (donutIntensity > target ? DonutFall : DonutRise));
        MultiplySidewaysFrictionStiffness(Utility.Clamp01(1f - donutIntensity));
    }
}
