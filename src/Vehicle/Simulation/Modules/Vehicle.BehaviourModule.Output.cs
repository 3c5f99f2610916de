/*
 * Holds the car's changes to its engine's power and torque, and the two curves over engine speed.
 * Power, torque and peak speeds are worked out from the current engine at each read, while the
 * curves are stored and have to be rebuilt when their inputs change. The property setters do that
 * while AutoCurves is on, through PowerChanged, PeakTorqueChanged or RegenerateCurves. Writing the
 * public fields directly skips both the limits and the rebuilding, so call RegenerateCurves
 * afterwards if the curves should follow.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class BehaviourModule
    {
        /// <summary>In hp, added to the engine's own power.</summary>
        public float powerOffset;

        /// <summary>In N·m, added to the engine's own torque.</summary>
        public float torqueOffset;

        /// <summary>
        /// Used only while the override below is on or the car has no engine.
        /// </summary>
        public float peakPowerRPM = 5000f;
        public float peakTorqueRPM = 3500f;
        public bool overridePeakPowerRPM;
        public bool overridePeakTorqueRPM;
        public float torqueOutputScale = 1f;
        public bool autoCurves = true;
        public bool linkPowerTorqueCurves = true;
        AnimationCurve? powerCurve;
        AnimationCurve? torqueCurve;

        /// <summary>In hp.</summary>
        public float Power => Engine is { } engine ? Utility.AtLeast(engine.power + powerOffset, 0f) : 0f;

        /// <summary>In N·m.</summary>
        public float Torque => Engine is { } engine ? Utility.AtLeast(engine.torque + torqueOffset, 0f) : 0f;

        /// <summary>
        /// The offset itself is not limited. Power stops at 0 instead: 300 hp with an offset of
        /// −350 gives 0, and so does a car without an engine.
        /// </summary>
        public float PowerOffset
        {
            get => powerOffset;
            set
            {
                powerOffset = value;
                PowerChanged();
            }
        }
        public float TorqueOffset
        {
            get => torqueOffset;
            set
            {
                torqueOffset = value;
                // Only the torque curve is rebuilt, since the power curve has its own offset.
                if (autoCurves)
                    RegenerateTorqueCurve(linkPowerTorqueCurves);
            }
        }

        /// <summary>The engine's value, unless the car overrides it.</summary>
        public float PeakPowerRPM
        {
            get => !overridePeakPowerRPM && Engine is { } engine ? engine.PeakPowerRPM : peakPowerRPM;
            set
            {
                // The engine supplies the limits, so without one the value is dropped.
                if (Engine is not { } engine)
                    return;
                // For an engine that runs from 800 to 7000 rpm, 7500 is stored as 7000. The getter
                // keeps returning the engine's own peak until OverridePeakPowerRPM is on.
                peakPowerRPM = Utility.Limit(value, engine.minimumRPM, engine.redlineRPM);
                PowerChanged();
            }
        }

        public float PeakTorqueRPM
        {
            get => !overridePeakTorqueRPM && Engine is { } engine ? engine.PeakTorqueRPM : peakTorqueRPM;
            set
            {
                if (Engine is not { } engine)
                    return;
                peakTorqueRPM = Utility.Limit(value, engine.minimumRPM, engine.redlineRPM);
                PeakTorqueChanged();
            }
        }

        public bool OverridePeakPowerRPM
        {
            get => overridePeakPowerRPM;
            set
            {
                overridePeakPowerRPM = value;
                PowerChanged();
            }
        }
        public bool OverridePeakTorqueRPM
        {
            get => overridePeakTorqueRPM;
            set
            {
                overridePeakTorqueRPM = value;
                PeakTorqueChanged();
            }
        }

        /// <summary>Multiplier for the engine's torque at the gearbox.</summary>
        public float TorqueOutputScale
        {
            get => torqueOutputScale;
            // Does not enter Torque, and 0 is allowed.
            set => torqueOutputScale = Utility.AtLeast(value, 0f);
        }

        // ---- Curves over engine speed ----

        /// <summary>Whether the curves are generated from the values above instead of being set.</summary>
        public bool AutoCurves
        {
            get => autoCurves;
            set
            {
                // Switching this off keeps the present curves as a starting point for manual ones.
                // Switching it on replaces both.
                autoCurves = value;
                if (value)
                    RegenerateCurves();
            }
        }

        /// <summary>Whether the torque curve is derived from the power curve.</summary>
        public bool LinkPowerTorqueCurves
        {
            get => linkPowerTorqueCurves;
            set
            {
                linkPowerTorqueCurves = value;
                // With manual curves the new value is only stored, and is used the next time the
                // torque curve is generated.
                if (autoCurves)
                    RegenerateCurves();
            }
        }

        public AnimationCurve PowerCurve
        {
            get
            {
                // A curve that is missing or has fewer than two keys is generated on first read,
                // even when AutoCurves is off, so callers get a curve and not null.
                if (powerCurve is not { Length: >= 2 })
                    RegeneratePowerCurve();
                return powerCurve!;
            }
            set
            {
                // Ignored without an error while the curves are automatic, so turn AutoCurves off
                // first.
                if (!autoCurves)
                    powerCurve = value;
            }
        }

        public AnimationCurve TorqueCurve
        {
            get
            {
                if (torqueCurve is not { Length: >= 2 })
                    RegenerateTorqueCurve(linkPowerTorqueCurves);
                return torqueCurve!;
            }
            set
            {
                if (!autoCurves)
                    torqueCurve = value;
            }
        }

        public void RegenerateCurves()
        {
            // The power curve comes first, because the torque curve may depend on it.
            RegeneratePowerCurve();
            RegenerateTorqueCurve(linkPowerTorqueCurves);
            // Comes last so that it runs with both new curves in place.
            vehicle.RefreshGearShiftRPMFactor();
        }

        /// <summary>
        /// Does not test autoCurves, so a direct call replaces a manual curve. The same goes for
        /// the torque curve below.
        /// </summary>
        public void RegeneratePowerCurve() => powerCurve = new VehicleEngine.CurveSheet(this).GetPowerCurve();

        public void RegenerateTorqueCurve(bool powerCurveDependent) =>
            torqueCurve = new VehicleEngine.CurveSheet(this).GetTorqueCurve(powerCurveDependent);

        void PowerChanged()
        {
            if (autoCurves)
                RegeneratePowerCurve();
        }

        /// <summary>
        /// With manual curves the torque curve must stay as it is, and only the vehicle's gear
        /// shift factor is refreshed for the new peak.
        /// </summary>
        void PeakTorqueChanged()
        {
            if (autoCurves)
                RegenerateTorqueCurve(linkPowerTorqueCurves);
            else
                vehicle.RefreshGearShiftRPMFactor();
        }
    }
}
