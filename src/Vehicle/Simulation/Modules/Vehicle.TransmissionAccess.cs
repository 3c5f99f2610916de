/*
 * Freezes a gearbox's state into plain fields and arrays, so that readers need not go through the
 * module's checks and lazy refreshes. The constructor reads the module's properties and getters,
 * which may first compute missing tables or a stale efficiency, and then copies one entry per
 * forward gear. The implicit conversion runs the whole copy and allocates new arrays, so it is
 * better kept and reused than repeated in a hot path.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// Snapshot of a <see cref="TransmissionModule"/>, taken by <see cref="Vehicle.Restart"/> and again after a gearbox upgrade. The arrays
    /// have an entry for each forward gear.
    /// </summary>
    public readonly struct TransmissionAccess
    {
        public readonly TransmissionModule.GearboxType gearbox;
        public readonly bool useDoubleGearbox;
        public readonly bool autoGearRatios;
        public readonly int clipsGroupIndex;
        public readonly int playClipsGroupStartingFromGear;
        public readonly int gearsCount;
        public readonly float maximumTorque;
        public readonly float efficiency;
        public readonly float clutchInDelay;
        public readonly float clutchOutDelay;
        public readonly float shiftDelay;
        /// <summary>
        /// Kept apart from the ratios: the gear ratios here are read without it, so a reader must
        /// multiply to get the overall ratio.
        /// </summary>
        public readonly float finalGearRatio;
        public readonly float reverseSpeedTarget;
        public readonly float reverseMinSpeedTarget;
        public readonly float reverseGearRatio;
        public readonly float reverseGearRatio2;
        /// <summary>
        /// These initializers give empty arrays when the module is null. A default value of this
        /// struct skips them and has null arrays.
        /// </summary>
        public readonly float[] speedTargets = [];
        public readonly float[] minSpeedTargets = [];
        public readonly float[] gearRatios = [];
        public readonly float[] gearRatios2 = [];
        public readonly float[] gearShiftUpOverrideSpeeds = [];
        public readonly bool[] overrideGearShiftUpSpeeds = [];
        public readonly VehicleDifferentialAccess frontDifferentialAccess;
        public readonly VehicleDifferentialAccess centerDifferentialAccess;
        public readonly VehicleDifferentialAccess rearDifferentialAccess;

        public TransmissionAccess(TransmissionModule? m)
        {
            if (m is null)
                return;
            gearbox = m.gearboxType;
            useDoubleGearbox = m.UseDoubleGearbox;
            autoGearRatios = m.AutoGearRatios;
            // This getter also writes the limited index back to the module.
            clipsGroupIndex = m.ClipsGroupIndex;
            playClipsGroupStartingFromGear = m.PlayClipsStartingFromGear;
            // Once the car is awake this is the length of the computed speed table, not a newly
            // requested count, so the loop below stays within that table.
            gearsCount = m.GearsCount;
            maximumTorque = m.maximumTorque;
            efficiency = m.Efficiency;
            finalGearRatio = m.finalGearRatio;
            clutchInDelay = m.clutchInDelay;
            clutchOutDelay = m.clutchOutDelay;
            shiftDelay = m.shiftDelay;
            (reverseSpeedTarget, reverseMinSpeedTarget) = (m.GetSpeedTarget(-1, 0), m.GetMinSpeedTarget(-1, 0));
            (reverseGearRatio, reverseGearRatio2) = (m.GetGearRatio(-1, 0, false, false), m.GetGearRatio(-1, 0, false, true));
            (frontDifferentialAccess, centerDifferentialAccess, rearDifferentialAccess) = (
                m.FrontDifferential,
                m.CenterDifferential,
                m.RearDifferential
            );

            speedTargets = new float[gearsCount];
            minSpeedTargets = new float[gearsCount];
            gearRatios = new float[gearsCount];
            // Without a double gearbox the getter ignores the request for the second set, so these
            // equal gearRatios.
            gearRatios2 = new float[gearsCount];
            gearShiftUpOverrideSpeeds = new float[gearsCount];
            overrideGearShiftUpSpeeds = new bool[gearsCount];
            for (var i = 0; i < gearsCount; i++)
            {
                (speedTargets[i], minSpeedTargets[i]) = (m.GetSpeedTarget(1, i), m.GetMinSpeedTarget(1, i));
                (gearRatios[i], gearRatios2[i]) = (m.GetGearRatio(1, i, false, false), m.GetGearRatio(1, i, false, true));
                // The speed is filled in even if the flag is false. A gear without a stored speed
                // gets its speed target.
                overrideGearShiftUpSpeeds[i] = m.GetGearShiftOverrideSpeed(i, out gearShiftUpOverrideSpeeds[i]);
            }
        }

        public static implicit operator TransmissionAccess(TransmissionModule? module) => new(module);
    }
}
