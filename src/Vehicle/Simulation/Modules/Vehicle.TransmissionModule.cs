namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// Gearbox, final drive and differentials. Gears count from 0; a direction below 0 means reverse. The gear tables are computed by
    /// <see cref="Vehicle.Restart"/>, and don't change after that.
    /// </summary>
    public sealed partial class TransmissionModule(Vehicle vehicle)
    {
        public enum GearboxType
        {
            Manual,
            Automatic,
        }

        const float MinDelay = 0.001f;
        const float MaxDelay = 1f;

        readonly Vehicle vehicle = vehicle;

        public GearboxType gearboxType;
        bool useDoubleGearbox;
        bool autoGearRatios = true;
        public int gearsCount = 5;
        public float finalGearRatio = 4f;
        public float clutchInDelay = 0.05f;
        public float clutchOutDelay = 0.05f;
        public float shiftDelay = 0.15f;
        public float gearShiftTorqueMultiplier = 0.5f;
        float gearShiftTorque;

        public bool IsValid => vehicle;
        public GearboxType Gearbox
        {
            get => gearboxType;
            set => gearboxType = value;
        }

        /// <summary>Whether each axle has its own ratios. Needs all-wheel drive and an automatic gearbox.</summary>
        public bool UseDoubleGearbox
        {
            get => useDoubleGearbox && gearboxType == GearboxType.Automatic && (!vehicle || vehicle.Drivetrain == Train.AWD);
            set
            {
                if (vehicle && vehicle.Drivetrain == Train.AWD && gearboxType == GearboxType.Automatic)
                    useDoubleGearbox = value;
            }
        }

        /// <summary>
        /// If true, the ratios are computed from the gears' target speeds. If false, the speeds are computed from the ratios.
        /// </summary>
        public bool AutoGearRatios
        {
            get => autoGearRatios && !UseDoubleGearbox;
            set
            {
                if (UseDoubleGearbox)
                    return;
                autoGearRatios = value;
                RefreshGears();
            }
        }

        /// <summary>
        /// Number of forward gears. Once the car is initialized, a new number only applies at the next <see cref="Vehicle.Restart"/>.
        /// </summary>
        public int GearsCount
        {
            get => vehicle.Awaken && speedTargets is { } gears ? gears.Length : gearsCount;
            set
            {
                gearsCount = Math.Max(value, 1);
                RefreshGears();
            }
        }

        public float FinalGearRatio
        {
            get => finalGearRatio;
            set
            {
                finalGearRatio = Utility.AtLeast(value, 0.1f);
                RefreshGears();
            }
        }
        public float GearShiftTorque
        {
            get => gearShiftTorque;
            set
            {
                gearShiftTorque = Utility.Limit(value, 0f, 1000f);
                RefreshGears();
            }
        }

        /// <summary>
        /// An automatic gearbox shifts up when the torque has dropped to this share of its peak. If this is 0, it shifts up at the redline.
        /// </summary>
        public float GearShiftTorqueMultiplier
        {
            get => gearShiftTorqueMultiplier;
            set
            {
                gearShiftTorqueMultiplier = Utility.Clamp01(value);
                vehicle.RefreshGearShiftRPMFactor();
            }
        }

        /// <summary>In seconds.</summary>
        public float ShiftDelay
        {
            get => shiftDelay;
            set => shiftDelay = Utility.Limit(value, MinDelay, MaxDelay);
        }

        public float ClutchInDelay
        {
            get => clutchInDelay;
            set => clutchInDelay = Utility.Limit(value, MinDelay, MaxDelay);
        }
        public float ClutchOutDelay
        {
            get => clutchOutDelay;
            set => clutchOutDelay = Utility.Limit(value, MinDelay, MaxDelay);
        }

        // ---- Whine ----

        int clipsGroupIndex = -1;
        int playClipsGroupStartingFromGear = 1;

        /// <summary>Index into the settings' groups of whine sounds; −1 for none.</summary>
        public int ClipsGroupIndex
        {
            get =>
                ToolkitBehaviour.HasInternalErrors
                    ? -1
                    : clipsGroupIndex = Math.Clamp(clipsGroupIndex, -1, ToolkitBehaviour.Settings.transmissionWhineGroups.Length - 1);
            set
            {
                if (!ToolkitBehaviour.HasInternalErrors)
                    clipsGroupIndex = Math.Clamp(value, -1, ToolkitBehaviour.Settings.transmissionWhineGroups.Length - 1);
            }
        }

        /// <summary>Lowest gear that whines, counted from 1.</summary>
        public int PlayClipsStartingFromGear
        {
            get => playClipsGroupStartingFromGear;
            set => playClipsGroupStartingFromGear = Math.Clamp(value, 1, GearsCount);
        }

        // ---- Losses ----

        public float maximumTorque = 1000f;
        float efficiency;

        /// <summary>Engine torque for which the efficiency was computed.</summary>
        float engineTorque = float.NaN;

        /// <summary>Output scale for which the efficiency was computed.</summary>
        float powerTorqueOutputScale = float.NaN;

        /// <summary>Engine torque, in N·m, at which <see cref="Efficiency"/> has dropped to one half.</summary>
        public float MaximumTorque
        {
            get => maximumTorque;
            set
            {
                if (maximumTorque == value)
                    return;
                maximumTorque = Utility.AtLeast(value, 0f);
                RefreshEfficiency();
            }
        }

        /// <summary>0 to 1. It falls when the engine's torque exceeds half of <see cref="MaximumTorque"/>.</summary>
        public float Efficiency
        {
            get
            {
                if (
                    vehicle.Engine is { } engine
                    && (engine.torque != engineTorque || vehicle.Behaviour.torqueOutputScale != powerTorqueOutputScale)
                )
                    RefreshEfficiency();
                return efficiency;
            }
        }

        public void RefreshEfficiency()
        {
            if (vehicle.Engine is not { } engine)
                return;
            engineTorque = engine.torque;
            powerTorqueOutputScale = vehicle.Behaviour.torqueOutputScale;
            var torque = engineTorque * powerTorqueOutputScale;
            efficiency = Utility.Approximately(maximumTorque, 0f)
                ? 0f
                : Utility.Clamp01(
                    1f
                        - 0.5f
                            * (
                                Utility.InverseLerp(0.5f * maximumTorque, maximumTorque, torque)
                                + Utility.InverseLerp(maximumTorque, 1.5f * maximumTorque, torque)
                            )
                );
        }

        // ---- Differentials, depending on the drivetrain ----

        VehicleDifferential? frontDifferential;
        VehicleDifferential? centerDifferential;
        VehicleDifferential? rearDifferential;

        public VehicleDifferential? FrontDifferential => (vehicle.Drivetrain & Train.FWD) != 0 ? frontDifferential ??= new() : null;
        public VehicleDifferential? CenterDifferential => vehicle.Drivetrain == Train.AWD ? centerDifferential ??= new() : null;
        public VehicleDifferential? RearDifferential => (vehicle.Drivetrain & Train.RWD) != 0 ? rearDifferential ??= new() : null;
    }
}
