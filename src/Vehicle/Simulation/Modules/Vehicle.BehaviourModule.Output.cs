namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class BehaviourModule
    {
        /// <summary>hp and N·m, added to the engine's own.</summary>
        public float powerOffset,
            torqueOffset;
        public float peakPowerRPM = 5000f,
            peakTorqueRPM = 3500f;
        public bool overridePeakPowerRPM,
            overridePeakTorqueRPM;
        public float torqueOutputScale = 1f;
        public bool autoCurves = true,
            linkPowerTorqueCurves = true;
        AnimationCurve? powerCurve,
            torqueCurve;

        /// <summary>hp.</summary>
        public float Power => Engine is { } engine ? Utility.AtLeast(engine.power + powerOffset, 0f) : 0f;

        /// <summary>N·m.</summary>
        public float Torque => Engine is { } engine ? Utility.AtLeast(engine.torque + torqueOffset, 0f) : 0f;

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
                if (autoCurves)
                    RegenerateTorqueCurve(linkPowerTorqueCurves);
            }
        }

        /// <summary>The engine's, unless the car has its own.</summary>
        public float PeakPowerRPM
        {
            get => !overridePeakPowerRPM && Engine is { } engine ? engine.PeakPowerRPM : peakPowerRPM;
            set
            {
                if (Engine is not { } engine)
                    return;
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

        /// <summary>The share of the engine's torque that reaches the gearbox.</summary>
        public float TorqueOutputScale
        {
            get => torqueOutputScale;
            set => torqueOutputScale = Utility.AtLeast(value, 0f);
        }

        // ---- Curves over engine speed ----

        /// <summary>Drawn from the figures above; otherwise given.</summary>
        public bool AutoCurves
        {
            get => autoCurves;
            set
            {
                autoCurves = value;
                if (value)
                    RegenerateCurves();
            }
        }

        /// <summary>The torque curve follows from the power curve.</summary>
        public bool LinkPowerTorqueCurves
        {
            get => linkPowerTorqueCurves;
            set
            {
                linkPowerTorqueCurves = value;
                if (autoCurves)
                    RegenerateCurves();
            }
        }

        public AnimationCurve PowerCurve
        {
            get
            {
                if (powerCurve is not { Length: >= 2 })
                    RegeneratePowerCurve();
                return powerCurve!;
            }
            set
            {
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
            // The torque curve may follow the power curve, so that comes first.
            RegeneratePowerCurve();
            RegenerateTorqueCurve(linkPowerTorqueCurves);
            vehicle.RefreshGearShiftRPMFactor();
        }

        public void RegeneratePowerCurve() => powerCurve = new VehicleEngine.CurveSheet(this).GetPowerCurve();

        public void RegenerateTorqueCurve(bool powerCurveDependent) =>
            torqueCurve = new VehicleEngine.CurveSheet(this).GetTorqueCurve(powerCurveDependent);

        void PowerChanged()
        {
            if (autoCurves)
                RegeneratePowerCurve();
        }

        void PeakTorqueChanged()
        {
            if (autoCurves)
                RegenerateTorqueCurve(linkPowerTorqueCurves);
            else
                vehicle.RefreshGearShiftRPMFactor();
        }
    }
}
