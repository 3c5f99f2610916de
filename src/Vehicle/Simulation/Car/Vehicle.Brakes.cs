namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Share of a wheel's grip that the anti-lock brakes use when the wheel is about to lock.</summary>
    const float HeldGrip = 0.98f;

    /// <summary>Share of a wheel's grip that the anti-lock brakes use when the wheel has locked.</summary>
    const float LockedGrip = 0.5f;

    /// <summary>Share of their grip that the driven wheels keep in a burnout.</summary>
    const float SpinningGrip = 0.5f;

    /// <summary>
    /// Lets the driven wheels spin while throttle and brake are pressed together. Only cars with a single driven axle can do this.
    /// </summary>
    void Burnouts()
    {
        if (stats.isStationary)
            return;
        var isAllowed =
            drivetrain is Train.FWD or Train.RWD
            && (!Stability.useTCS || Stability.TCSAllowBurnouts)
            && (stats.isManualGearbox || Settings.burnoutsForAutomaticTransmissions);
        burnoutIntensity = isAllowed ? inputs.RawFuel * inputs.Brake * (1f - inputs.Clutch) : 0f;
        if (burnoutIntensity == 0f)
            return;
        // Reduce the grip of the driven wheels. Otherwise, a car with most of its weight on them would push the braked wheels along.
        foreach (var wheel in wheels)
            if (wheel is { IsMotorWheel: true, Instance: { } spinning } && spinning)
                spinning.MultiplyForwardFrictionStiffness(Utility.Lerp(1f, SpinningGrip, burnoutIntensity));
    }

    void Brakes()
    {
        ref readonly var driver = ref Inputs;
        foreach (var wheel in wheels)
        {
            if (!wheel.Instance)
                continue;
            wheel.Instance.brakeTorque = wheel.IsFrontWheel ? FrontBrakeTorque(driver) : RearBrakeTorque(driver, wheel.Instance.RPM);
        }
    }

    float FrontBrakeTorque(in InputsAccess driver)
    {
        var torque = AxleBrakeTorque(isFront: true) * driver.Brake;
        return torque < 10f && Utility.Round(driver.Brake, 2) == 0f ? 0f : torque;
    }

    float RearBrakeTorque(in InputsAccess driver, float rpm)
    {
        if (MathF.Round(rpm) == 0f && Utility.Round(driver.Brake + driver.Handbrake, 2) < 0.01f)
            return 0f;
        var torque = AxleBrakeTorque(isFront: false) * Utility.Clamp01(driver.Brake * (rearBrakes?.pedalShare ?? 1f) + driver.Handbrake);
        // For a burnout, the throttle releases the brakes of the driven wheels.
        return drivetrain == Train.RWD ? torque * Utility.Clamp01(1f - driver.RawFuel + driver.Handbrake) : torque;
    }

    /// <summary>Returns the maximum torque for each wheel of the axle, in N·m.</summary>
    float AxleBrakeTorque(bool isFront)
    {
        BrakeModule? brakes;
        if (trailerInstance)
            brakes = trailerInstance.Brakes;
        else
            brakes = isFront ? frontBrakes : rearBrakes;
        return (brakes?.BrakeTorque ?? 0f) / Math.Max(isFront ? stats.frontWheelsCount : stats.rearWheelsCount, 1);
    }

    void ABS()
    {
        if (trailerInstance is { useBrakes: false })
            return;
        foreach (var wheel in wheels)
            if (wheel.Instance)
                ABS(wheel.Instance);
    }

    /// <summary>Reduces the brake torque of a wheel that locks. The indicator shows the state of the last wheel checked.</summary>
    void ABS(VehicleWheel wheel)
    {
        stats.isABSActive = false;
        if (stats.isStationary || !Stability.useABS)
            return;
        ref readonly var driver = ref Inputs;
        var braking = Utility.Clamp01(driver.Brake + (Stability.useHandbrakeABS ? driver.Handbrake : 0f));
        var slip = MathF.Abs(wheel.GetWheelHit().ForwardSlip) * braking * (1f - burnoutIntensity);
        var threshold = Stability.ABSThreshold;
        stats.isABSActive = slip > threshold;
        if (!stats.isABSActive || !wheel.wheelCollider)
            return;
        var peak = wheel.wheelCollider.ForwardFriction.ExtremumSlip;
        if (peak <= threshold)
            return;
        var rest = wheel.brakeTorque * (1f - Utility.InverseLerp(threshold, peak, slip));
        // Don't release the brake completely. Otherwise, the wheel would only brake in every second step. The brake of a locked wheel must
        // be released further, so that the wheel turns again.
        var held =
            wheel.GripTorque * wheel.ForwardGripShare * Utility.Lerp(HeldGrip, LockedGrip, Utility.InverseLerp(peak, 3f * peak, slip));
        wheel.brakeTorque = MathF.Max(rest, MathF.Min(wheel.brakeTorque, held));
    }

    /// <summary>Brakes the wheels on one side to turn the car back in the direction in which it is steered.</summary>
    void ESP()
    {
        stats.isESPActive = false;
        if (trailerInstance || !Stability.useESP || inputs.Handbrake > 0.5f || stats.isStationary || stats.isRevLimiting)
            return;
        if (stats.currentSpeed < Stability.ESPSpeedThreshold || stats.leftWheelsCount == 0 || stats.rightWheelsCount == 0)
            return;

        var steer = stats.steerAngle;
        if (Settings.counterSteerType != ToolkitSettings.CounterSteerType.VisualsOnly)
            ApplyCounterSteerHelper(ref steer);
        var error = DriftAngle() - 0.5f * steer;
        if (MathF.Abs(error) < 2f)
            return;

        stats.isESPActive = true;
        var strength = Utility.Limit(error / 90f, -1f, 1f) * Stability.ESPStrength;
        foreach (var wheel in wheels)
        {
            if (!wheel.Instance || !wheel.Instance.IsGrounded || !wheel.IsLeftWheel && !wheel.IsRightWheel)
                continue;
            var full = AxleBrakeTorque(wheel.IsFrontWheel);
            wheel.Instance.brakeTorque = Utility.Limit(wheel.Instance.brakeTorque - full * strength * (int)wheel.side, 0f, full);
        }
    }

    /// <summary>
    /// Angle, in degrees, from the direction of motion to the car's heading. It is positive when the left brakes have to correct it. In
    /// reverse, the tail counts as the front.
    /// </summary>
    float DriftAngle()
    {
        var (sideways, ahead) = (stats.localVelocity.X, inputs.Direction < 0 ? -stats.localVelocity.Z : stats.localVelocity.Z);
        return MathF.Atan2(-sideways, ahead) * (180f / MathF.PI);
    }
}
