/*
 * Copies the values of a behaviour module and its brakes into read-only structs, so that readers
 * need no preset lookups and see no change while the module is edited. The constructor of
 * BehaviourAccess reads many values through the module's properties, which apply offsets and
 * switches, and takes the rest straight from fields. Engine, chargers and brakes become nested
 * snapshots in the same pass. Implicit conversions let a module be assigned wherever a snapshot is
 * expected, and a null module gives default values.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// Snapshot of the effective values of a <see cref="BehaviourModule"/>, taken by <see cref="Vehicle.Restart"/>. Later changes apply at
    /// the next restart.
    /// </summary>
    public readonly struct BehaviourAccess
    {
        public readonly VehicleType vehicleType;
        public readonly CarClass carClass;
        public readonly HeavyTruckClass heavyTruckClass;
        /// <summary>
        /// Includes the mass added by chargers, as CurbWeight returns the sum.
        /// </summary>
        public readonly float curbWeight;
        public readonly VehicleEngineAccess engine;
        public readonly int engineIndex;
        public readonly Aspiration aspiration;
        public readonly VehicleChargerAccess turbocharger;
        public readonly VehicleChargerAccess supercharger;
        public readonly bool isTurbocharged;
        public readonly bool isSupercharged;
        /// <summary>
        /// −1 when no turbocharger is fitted. It can also be −1 while isTurbocharged is true, if
        /// the remembered preset is no longer in the settings, so test the index and not just the
        /// flag.
        /// </summary>
        public readonly int turbochargerIndex;
        public readonly int superchargerIndex;
        /// <summary>
        /// Already contains powerOffset: an engine of 300 hp with an offset of 20 gives 320 here,
        /// and adding the offset again would count it twice. The same holds for torque and
        /// torqueOffset.
        /// </summary>
        public readonly float power;
        public readonly float powerOffset;
        public readonly float peakPowerRPM;
        public readonly float torque;
        public readonly float torqueOffset;
        public readonly float peakTorqueRPM;
        /// <summary>
        /// Kept apart from torque, which does not include this factor.
        /// </summary>
        public readonly float torqueOutputScale;
        public readonly bool overridePeakPowerRPM;
        public readonly bool overridePeakTorqueRPM;
        public readonly bool autoCurves;
        public readonly bool linkPowerTorqueCurves;
        public readonly float topSpeed;
        public readonly float fuelCapacity;
        public readonly float fuelConsumptionCity;
        public readonly float fuelConsumptionHighway;
        /// <summary>
        /// Average of city and highway when the module keeps both figures, such as 15 for 20 and
        /// 10. Otherwise all three consumption values are the same combined figure.
        /// </summary>
        public readonly float fuelConsumptionCombined;
        public readonly bool useRegenerativeBrakes;
        public readonly bool useRevLimiter;
        public readonly bool useExhaustEffects;
        public readonly float exhaustFlameEmissionProbability;
        public readonly bool useNOS;
        public readonly int NOSBottlesCount;
        public readonly float NOSCapacity;
        public readonly float NOSBoost;
        public readonly float NOSConsumption;
        public readonly float NOSRegenerateTime;
        public readonly BrakeAccess frontBrakes;
        public readonly BrakeAccess rearBrakes;

        public BehaviourAccess(BehaviourModule? m)
        {
            // Leaves every field at its default, so the indexes are 0 here and not the −1 that
            // otherwise means none.
            if (m is null)
                return;
            vehicleType = m.vehicleType;
            carClass = m.carClass;
            heavyTruckClass = m.heavyTruckClass;
            curbWeight = m.CurbWeight;
            // Engine resolves EngineIndex on the way, so taking a snapshot can also correct the
            // index stored in the module.
            engine = m.Engine;
            engineIndex = m.EngineIndex;
            aspiration = m.Aspiration;
            turbocharger = m.Turbocharger;
            supercharger = m.Supercharger;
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
            // The property returns false for a car that is not electric, whatever the stored
            // switch says.
            useRegenerativeBrakes = m.UseRegenerativeBrakes;
            useRevLimiter = m.useRevLimiter;
            useExhaustEffects = m.useExhaustEffects;
            // Read through the property, which gives 0 while exhaust effects are off.
            exhaustFlameEmissionProbability = m.ExhaustFlameEmissionProbability;
            useNOS = m.useNOS;
            // The nitrous values come from the public fields, so a value written there directly
            // arrives without the limits of the setters, such as 1 to 10 bottles.
            NOSBottlesCount = m.m_NOSBottlesCount;
            NOSCapacity = m.m_NOSCapacity;
            NOSBoost = m.m_NOSBoost;
            NOSConsumption = m.m_NOSConsumption;
            NOSRegenerateTime = m.m_NOSRegenerateTime;
            // The property creates the brakes on first use, so this never converts null.
            frontBrakes = m.FrontBrakes;
            rearBrakes = m.RearBrakes;
        }

        public static implicit operator BehaviourAccess(BehaviourModule? module) => new(module);
    }

    /// <summary>
    /// Values of one axle's brakes at the time of the conversion. The module's pedalShare is not
    /// among them.
    /// </summary>
    public readonly struct BrakeAccess
    {
        public readonly BrakeModule.BrakeType type;
        public readonly float density;
        public readonly float diameter;
        public readonly float pressure;
        public readonly float friction;
        public readonly float brakeTorque;
        public readonly float brakeHeatThreshold;
        public readonly int pistons;
        public readonly int pads;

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
            // Torque and heat threshold must be read through the properties, because they are
            // computed on demand: a new module still stores 0 for both.
            brakeTorque = m.BrakeTorque;
            brakeHeatThreshold = m.BrakeHeatThreshold;
        }

        public static implicit operator BrakeAccess(BrakeModule? module) => new(module);
    }
}
