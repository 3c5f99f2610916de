namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>The behaviour module's effective values at the car's start; changes arrive with the next one.</summary>
    public readonly struct BehaviourAccess
    {
        public readonly VehicleType vehicleType;
        public readonly CarClass carClass;
        public readonly HeavyTruckClass heavyTruckClass;
        public readonly float curbWeight;
        public readonly VehicleEngineAccess engine;
        public readonly int engineIndex;
        public readonly Aspiration aspiration;
        public readonly VehicleChargerAccess turbocharger,
            supercharger;
        public readonly bool isTurbocharged,
            isSupercharged;
        public readonly int turbochargerIndex,
            superchargerIndex;
        public readonly float power,
            powerOffset,
            peakPowerRPM,
            torque,
            torqueOffset,
            peakTorqueRPM,
            torqueOutputScale;
        public readonly bool overridePeakPowerRPM,
            overridePeakTorqueRPM,
            autoCurves,
            linkPowerTorqueCurves;
        public readonly float topSpeed,
            fuelCapacity,
            fuelConsumptionCity,
            fuelConsumptionHighway,
            fuelConsumptionCombined;
        public readonly bool useRegenerativeBrakes,
            useRevLimiter,
            useExhaustEffects;
        public readonly float exhaustFlameEmissionProbability;
        public readonly bool useNOS;
        public readonly int NOSBottlesCount;
        public readonly float NOSCapacity,
            NOSBoost,
            NOSConsumption,
            NOSRegenerateTime;
        public readonly BrakeAccess frontBrakes,
            rearBrakes;

        public BehaviourAccess(BehaviourModule? m)
        {
            if (m is null)
                return;
            vehicleType = m.vehicleType;
            carClass = m.carClass;
            heavyTruckClass = m.heavyTruckClass;
            curbWeight = m.CurbWeight;
            (engine, engineIndex) = (m.Engine, m.EngineIndex);
            (aspiration, turbocharger, supercharger) = (m.Aspiration, m.Turbocharger, m.Supercharger);
            isTurbocharged = m.IsTurbocharged;
            isSupercharged = m.IsSupercharged;
            turbochargerIndex = m.TurbochargerIndex;
            superchargerIndex = m.SuperchargerIndex;
            power = m.Power;
            powerOffset = m.powerOffset;
            peakPowerRPM = m.PeakPowerRPM;
            overridePeakPowerRPM = m.overridePeakPowerRPM;
            torque = m.Torque;
            torqueOffset = m.torqueOffset;
            peakTorqueRPM = m.PeakTorqueRPM;
            overridePeakTorqueRPM = m.overridePeakTorqueRPM;
            torqueOutputScale = m.torqueOutputScale;
            autoCurves = m.autoCurves;
            linkPowerTorqueCurves = m.linkPowerTorqueCurves;
            topSpeed = m.topSpeed;
            fuelCapacity = m.fuelCapacity;
            fuelConsumptionCity = m.FuelConsumptionCity;
            fuelConsumptionHighway = m.FuelConsumptionHighway;
            fuelConsumptionCombined = m.FuelConsumptionCombined;
            useRegenerativeBrakes = m.UseRegenerativeBrakes;
            useRevLimiter = m.useRevLimiter;
            useExhaustEffects = m.useExhaustEffects;
            exhaustFlameEmissionProbability = m.ExhaustFlameEmissionProbability;
            (useNOS, NOSBottlesCount, NOSCapacity) = (m.useNOS, m.m_NOSBottlesCount, m.m_NOSCapacity);
            (NOSBoost, NOSConsumption, NOSRegenerateTime) = (m.m_NOSBoost, m.m_NOSConsumption, m.m_NOSRegenerateTime);
            (frontBrakes, rearBrakes) = (m.FrontBrakes, m.RearBrakes);
        }

        public static implicit operator BehaviourAccess(BehaviourModule? module) => new(module);
    }

    public readonly struct BrakeAccess
    {
        public readonly BrakeModule.BrakeType type;
        public readonly float density,
            diameter,
            pressure,
            friction,
            brakeTorque,
            brakeHeatThreshold;
        public readonly int pistons,
            pads;

        public BrakeAccess(BrakeModule? m)
        {
            if (m is null)
                return;
            type = m.type;
            density = m.density;
            diameter = m.diameter;
            pistons = m.pistons;
            pads = m.pads;
            pressure = m.pressure;
            friction = m.friction;
            brakeTorque = m.BrakeTorque;
            brakeHeatThreshold = m.BrakeHeatThreshold;
        }

        public static implicit operator BrakeAccess(BrakeModule? module) => new(module);
    }
}
