namespace Rigwork.Core;

public partial class Vehicle
{
    public partial struct InputsAccess
    {
        /// <summary>Computes throttle, brake and clutch from the driver's controls.</summary>
        internal ref struct UpdateJob
        {
            /// <summary>Rate at which a slipping automatic clutch approaches its target, per second.</summary>
            const float SlippingClutch = 50f;

            public ref InputsAccess inputs;
            public ref readonly StatsAccess stats;
            public ref readonly TransmissionAccess transmission;
            public float deltaTime;
            public bool manualTransmission;

            public void Execute()
            {
                ref var r = ref inputs;
                if (r.overrideInputs)
                    ApplyOverrides(ref r);

                // In reverse, an automatic gearbox swaps the pedals: the brake pedal drives backward, the throttle brakes.
                var (fuel, brake) = stats.isReversing && !manualTransmission ? (r.BrakePedal, r.FuelPedal) : (r.FuelPedal, r.BrakePedal);
                if (!stats.isEngineRunning)
                    r.RawFuel = 0f;
                else
                    r.RawFuel = stats.isNOSActive ? 1f : Utility.Clamp01(fuel);
                r.Fuel = stats.isRevLimiting ? 0f : r.RawFuel;
                r.Brake = Utility.Clamp01(brake);

                var isAutomatic = transmission.gearbox == TransmissionModule.GearboxType.Automatic;
                r.minimumSpeed = transmission.minSpeedTargets[stats.currentGear];
                r.wheelsSpeed = stats.averageMotorWheelsSpeedAbs;
                var clutch = NextClutch(r, isAutomatic);
                r.ClutchPedalOrHandbrake = Utility.Clamp01(
                    r.ClutchPedal + r.Handbrake + (isAutomatic && stats.isNeutral ? r.FuelPedal * r.BrakePedal : 0f)
                );
                r.Clutch = Utility.Max(clutch, r.ClutchPedalOrHandbrake, Utility.Clamp01(1f - transmission.efficiency));
            }

            readonly void ApplyOverrides(ref InputsAccess r)
            {
                r.SteeringWheel = r.steeringWheel;
                r.FuelPedal = r.overrideFuelPedal;
                r.BrakePedal = r.overrideBrakePedal;
                r.ClutchPedal = r.overrideClutchPedal;
                r.Handbrake = r.overrideHandbrake;
                r.GearShiftUpWasPressed = r.overrideGearShiftUpWasPressed;
                r.GearShiftDownWasPressed = r.overrideGearShiftDownWasPressed;
                (r.EngineStartSwitchWasPressed, r.LaunchControlSwitchWasPressed, r.ResetButtonWasPressed) = (
                    r.overrideEngineStartSwitchWasPressed,
                    r.overrideLaunchControlSwitchWasPressed,
                    r.overrideResetButtonWasPressed
                );
                r.NOS = r.overrideNOSButton;
                r.Direction = r.overrideDirection;
                r.AnyInputWasPressed =
                    r.FuelPedalWasPressed
                    || r.BrakePedalWasPressed && !manualTransmission
                    || r.GearShiftUpWasPressed
                    || r.GearShiftDownWasPressed
                    || r.EngineStartSwitchWasPressed
                    || r.NOS
                    || r.LaunchControlSwitchWasPressed;
            }

            readonly float NextClutch(in InputsAccess r, bool isAutomatic)
            {
                var isOpening = stats.isNeutral;
                if (!isOpening && isAutomatic && r.wheelsSpeed < r.minimumSpeed * transmission.efficiency)
                {
                    var isRollingBackward = stats.averageMotorWheelsRPM < 0f != r.Direction < 0;
                    var grip = r.wheelsSpeed / r.minimumSpeed * transmission.efficiency;
                    // Like a torque converter, the clutch engages at a standstill as soon as the throttle opens.
                    var target = isRollingBackward ? 0f : Utility.Lerp(1f - Utility.Clamp01(grip), 0f, grip) * (1f - r.RawFuel);
                    return Utility.Lerp(r.Clutch, target, deltaTime * SlippingClutch);
                }
                return isOpening || stats.isChangingGear
                    ? Utility.MoveTowards(r.Clutch, 1f, deltaTime / transmission.clutchOutDelay)
                    : Utility.MoveTowards(r.Clutch, 0f, deltaTime / transmission.clutchInDelay);
            }
        }
    }
}
