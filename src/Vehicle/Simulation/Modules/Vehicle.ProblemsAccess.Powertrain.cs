namespace Rigwork.Core;

public partial class Vehicle
{
    public partial record struct ProblemsAccess
    {
        const float MinTorquePerWeight = 1f / 30f;
        const float MaxPowerTorqueRatio = 3f;
        const float MinEfficiency = 0.5f;

        /// <summary>Stiffness, in N/m, that an anti-sway bar needs for each meter of suspension length.</summary>
        const float MinAntiSwayPerMeter = 33333f;

        bool HasPowertrain => CanCheck && !IsTrailer;

        public bool HasBehaviourErrors
        {
            get
            {
                if (!HasPowertrain)
                    return false;
                if (Car.Engine is not { } engine)
                    return true;
                var b = Car.Behaviour;
                if (IsOutOfRange(b.PeakTorqueRPM) || IsOutOfRange(b.PeakPowerRPM))
                    return true;
                if (
                    !Utility.Approximately(b.Power, b.PowerCurve.Evaluate(b.PeakPowerRPM))
                    || !Utility.Approximately(b.Torque, b.TorqueCurve.Evaluate(b.PeakTorqueRPM))
                )
                    return true;
                return IsMisfit(Car.Turbocharger, b.TurbochargerIndex, VehicleCharger.ChargerType.Turbocharger)
                    || !Car.IsElectric && IsMisfit(Car.Supercharger, b.SuperchargerIndex, VehicleCharger.ChargerType.Supercharger);

                bool IsOutOfRange(float rpm) => engine.minimumRPM > rpm || rpm > engine.redlineRPM;

                bool IsMisfit(VehicleCharger? charger, int index, VehicleCharger.ChargerType type) =>
                    charger is not null
                    && (
                        index >= Settings.Chargers.Length
                        || charger.type != type
                        || !charger.IsCompatible
                        || charger.CompatibleEngineIndexes.Length > 0 && !charger.HasCompatibleEngine(b.EngineIndex)
                    );
            }
        }

        public bool HasBehaviourWarnings
        {
            get
            {
                if (!HasPowertrain)
                    return false;
                if (Car.Engine is { } engine && engine.isElectric != Car.IsElectric)
                    return true;
                return !Car.IsElectric
                    && (
                        Car.Behaviour.IsTurbocharged && Car.Turbocharger is not { IsValid: true }
                        || Car.Behaviour.IsSupercharged && Car.Supercharger is not { IsValid: true }
                    );
            }
        }

        public bool HasBehaviourIssues
        {
            get
            {
                if (!HasPowertrain)
                    return false;
                var b = Car.Behaviour;
                if (b.Torque / b.CurbWeight < MinTorquePerWeight)
                    return true;
                if (b.Power / b.Torque > MaxPowerTorqueRatio || b.Torque / b.Power > MaxPowerTorqueRatio)
                    return true;
                if (!Car.IsElectric && (Car.Turbocharger is { HasIssues: true } || Car.Supercharger is { HasIssues: true }))
                    return true;
                return Settings.useFuelSystem
                    && (b.fuelCapacity == 0f || b is { FuelConsumptionCity: 0f, FuelConsumptionCombined: 0f, FuelConsumptionHighway: 0f });
            }
        }

        public bool HasTransmissionIssues
        {
            get
            {
                if (!HasPowertrain)
                    return false;
                var transmission = Car.Transmission;
                if (transmission.Efficiency < MinEfficiency)
                    return true;
                (Car.frontDifferential, Car.centerDifferential, Car.rearDifferential) = (
                    transmission.FrontDifferential,
                    transmission.CenterDifferential,
                    transmission.RearDifferential
                );
                return IsFaulty(Car.frontDifferential, isOnAxle: true)
                    || IsFaulty(Car.centerDifferential, isOnAxle: false)
                    || IsFaulty(Car.rearDifferential, isOnAxle: true);
            }
        }

        public bool HasSteeringErrors => HasPowertrain && Car.Steering.maximumSteerAngle < Car.Steering.minimumSteerAngle;

        public bool HasSteeringIssues
        {
            get
            {
                if (!HasPowertrain)
                    return false;
                var s = Car.Steering;
                return s.Method != SteeringModule.SteerMethod.Simple && (s.lowSteerAngleSpeed > Car.TopSpeed || s.minimumSteerAngle <= 0f)
                    || s.maximumSteerAngle <= 0f
                    || s.UseDynamicSteering && s.DynamicSteeringIntensity <= 0f;
            }
        }

        public bool HasSuspensionsIssues
        {
            get
            {
                if (!CanCheck || !Car.Stability.useAntiSwayBars)
                    return false;
                return !IsTrailer
                        && Car.FrontLeftWheels.Length > 0
                        && Car.FrontRightWheels.Length > 0
                        && IsTooSoft(Car.Stability.AntiSwayFront, Car.FrontSuspension)
                    || Car.RearLeftWheels.Length > 0
                        && Car.RearRightWheels.Length > 0
                        && IsTooSoft(Car.Stability.AntiSwayRear, Car.RearSuspension);

                static bool IsTooSoft(float bar, VehicleWheel.SuspensionModule suspension) =>
                    bar < suspension.Length * (suspension.LengthStance + 1f) * MinAntiSwayPerMeter;
            }
        }

        public bool HasStabilityIssues
        {
            get
            {
                if (!CanCheck)
                    return false;
                var s = Car.Stability;
                if (Car.rigidbody is not { Interpolate: true, MaxAngularVelocity: > 0f })
                    return true;
                if (
                    !IsTrailer
                    && s.useAntiSwayBars
                    && (
                        s.antiSwayFront <= 0f && Car.FrontLeftWheels.Length > 0 && Car.FrontRightWheels.Length > 0
                        || s.antiSwayRear <= 0f && Car.RearLeftWheels.Length > 0 && Car.RearRightWheels.Length > 0
                    )
                )
                    return true;
                return s.useESP && s.m_ESPStrength <= 0f
                    || !IsTrailer
                        && s
                            is {
                                useArcadeSteerHelpers: true,
                                arcadeLinearSteerHelperIntensity: <= 0f,
                                arcadeAngularSteerHelperIntensity: <= 0f
                            }
                    || s is { useDownforce: true, frontDownforce: 0f, rearDownforce: 0f };
            }
        }

        static bool IsFaulty(VehicleDifferential? d, bool isOnAxle) =>
            d is not null
            && (
                d.GearRatio <= 0f
                || d.Type switch
                {
                    VehicleDifferentialType.Locked => Utility.Approximately(d.Stiffness, 0f),
                    VehicleDifferentialType.LimitedSlip
                        when Utility.Approximately(d.SlipTorque, 0f)
                            || Utility.Approximately(d.PowerRamp, 0f) && Utility.Approximately(d.CoastRamp, 0f) => true,
                    _ => isOnAxle && !Utility.Approximately(d.BiasAB, 0.5f),
                }
            );
    }
}
