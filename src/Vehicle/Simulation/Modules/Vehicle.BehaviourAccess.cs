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
        public readonly VehicleChargerAccess turbocharger, supercharger;
        public readonly bool isTurbocharged, isSupercharged;
        public readonly int turbochargerIndex, superchargerIndex;
        public readonly float power, powerOffset, peakPowerRPM, torque, torqueOffset, peakTorqueRPM, torqueOutputScale;
        public readonly bool overridePeakPowerRPM, overridePeakTorqueRPM, autoCurves, linkPowerTorqueCurves;
        public readonly float topSpeed, fuelCapacity, fuelConsumptionCity, fuelConsumptionHighway, fuelConsumptionCombined;
        public readonly bool useRegenerativeBrakes, useRevLimiter, useExhaustEffects;
        public readonly float exhaustFlameEmissionProbability;
        public readonly bool useNOS;
        public readonly int NOSBottlesCount;
        public readonly float NOSCapacity, NOSBoost, NOSConsumption, NOSRegenerateTime;
        public readonly BrakeAccess frontBrakes, rearBrakes;

        public BehaviourAccess(BehaviourModule? m)
        {
            if (m is null) return;
            (vehicleType, carClass, heavyTruckClass, curbWeight) = (m.vehicleType, m.carClass, m.heavyTruckClass, m.CurbWeight);
            (engine, engineIndex) = (m.Engine, m.EngineIndex);
            (aspiration, turbocharger, supercharger) = (m.Aspiration, m.Turbocharger, m.Supercharger);
            (isTurbocharged, isSupercharged, turbochargerIndex, superchargerIndex) = (m.IsTurbocharged, m.IsSupercharged, m.TurbochargerIndex, m.SuperchargerIndex);
            (power, powerOffset, peakPowerRPM, overridePeakPowerRPM) = (m.Power, m.powerOffset, m.PeakPowerRPM, m.overridePeakPowerRPM);
            (torque, torqueOffset, peakTorqueRPM, overridePeakTorqueRPM) = (m.Torque, m.torqueOffset, m.PeakTorqueRPM, m.overridePeakTorqueRPM);
            (torqueOutputScale, autoCurves, linkPowerTorqueCurves, topSpeed) = (m.torqueOutputScale, m.autoCurves, m.linkPowerTorqueCurves, m.topSpeed);
            (fuelCapacity, fuelConsumptionCity, fuelConsumptionHighway, fuelConsumptionCombined) = (m.fuelCapacity, m.FuelConsumptionCity, m.FuelConsumptionHighway, m.FuelConsumptionCombined);
            (useRegenerativeBrakes, useRevLimiter, useExhaustEffects, exhaustFlameEmissionProbability) = (m.UseRegenerativeBrakes, m.useRevLimiter, m.useExhaustEffects, m.ExhaustFlameEmissionProbability);
            (useNOS, NOSBottlesCount, NOSCapacity) = (m.useNOS, m.m_NOSBottlesCount, m.m_NOSCapacity);
            (NOSBoost, NOSConsumption, NOSRegenerateTime) = (m.m_NOSBoost, m.m_NOSConsumption, m.m_NOSRegenerateTime);
            (frontBrakes, rearBrakes) = (m.FrontBrakes, m.RearBrakes);
        }

        public static implicit operator BehaviourAccess(BehaviourModule? module) => new(module);
    }

    public readonly struct BrakeAccess
    {
        public readonly BrakeModule.BrakeType type;
        public readonly float density, diameter, pressure, friction, brakeTorque, brakeHeatThreshold;
        public readonly int pistons, pads;

        public BrakeAccess(BrakeModule? m)
        {
            if (m is null) return;
            (type, density, diameter, pistons, pads) = (m.type, m.density, m.diameter, m.pistons, m.pads);
            (pressure, friction, brakeTorque, brakeHeatThreshold) = (m.pressure, m.friction, m.BrakeTorque, m.BrakeHeatThreshold);
        }

        public static implicit operator BrakeAccess(BrakeModule? module) => new(module);
    }
}
