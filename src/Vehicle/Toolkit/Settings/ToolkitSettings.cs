namespace Rigwork.Base;

/// <summary>
/// The settings that all cars share: driving defaults, feature switches, names of the inputs, sounds and effects, and the lists of presets
/// that cars choose from.
/// </summary>
public sealed partial class ToolkitSettings : ToolkitDataAsset
{
    // ---- Driving ----

    /// <summary>Number of substeps in each physics step. A car's handling rate selects a number in this range.</summary>
    public Utility.IntervalInt physicsSubSteps = new(15, 50, false, true);

    public Vehicle.SteeringModule.SteerMethod steerMethod = Vehicle.SteeringModule.SteerMethod.Ackermann;
    public TransmissionType transmissionType = TransmissionType.Automatic;

    /// <summary>Units of length and speed on the displays.</summary>
    public Utility.UnitType valuesUnit;

    public EngineStartMode engineStartMode = EngineStartMode.AnyKeyPress;
    public bool autoEngineShutDown = true;

    /// <summary>Idle time after which the engine shuts down, in seconds.</summary>
    public float engineShutDownTimeout = 60f;

    public bool useEngineStalling;
    public bool useGearLimiterOnReverseAndFirstGear;
    public bool burnoutsForAutomaticTransmissions = true;
    public bool useFuelSystem = true;
    public bool useInterior = true;
    public bool useReset = true;

    /// <summary>How long a car blinks after a reset, in seconds.</summary>
    public float resetPreviewTime = 5f;

    /// <summary>Time after which a stuck car is reset, in seconds.</summary>
    public float resetTimeout = 3f;

    // ---- Layers and tags ----

    public int vehiclesLayer;
    public int vehicleWheelsLayer;
    public string gameControllerTag = "GameController";
    public string playerVehicleTag = "Player";

    // ---- Forces and masses ----

    public bool useDownforce = true;
    public bool useDownforceWhenNotGrounded;
    public bool useAirAntiRoll = true;
    public float airAntiRollIntensity = 1f;
    public bool useDrag = true;
    public bool useChassisWings = true;
    public bool useEngineMass = true;
    public bool useWheelsMass = true;

    // ---- Steering and suspension, in degrees and meters ----

    public SteeringInterpolation steeringInterpolation = SteeringInterpolation.Exponential;
    public float steerIntensity = 1f;
    public float steerReleaseIntensity = 5f;

    /// <summary>
    /// Steering intensity for a gamepad's stick or a steering wheel. It can be high because the player's hand moves smoothly.
    /// </summary>
    public float stickSteerIntensity = 6f;

    public float stickSteerReleaseIntensity = 8f;
    public float maximumSteerAngle = 45f;
    public float minimumSteerAngle = 5f;
    public bool useSuspensionAdjustments = true;
    public float maximumCamberAngle = 10f;
    public float maximumCasterAngle = 10f;
    public float maximumToeAngle = 10f;
    public float maximumSideOffset = 0.25f;
    public bool sideOffsetAffectHandling = true;
    public bool useDynamicSteering = true;

    // ---- Nitrous ----

    public bool useNOS = true;
    public bool useNOSReload = true;
    public bool useNOSDelay = true;

    /// <summary>In seconds.</summary>
    public float NOSDelay = 0.75f;

    public bool useProgressiveNOS = true;
    public bool useOneShotNOS;

    // ---- Aids ----

    public bool useLaunchControl = true;
    public bool useCounterSteer = true;
    public CounterSteerType counterSteerType;
    public int counterSteerPriority = -1;
    public float counterSteerIntensity = 1f;
    public float counterSteerDamping = 25f;

    // ---- Damage; impact velocities are in m/s ----

    public bool useDamage = true;
    public float damageLowVelocity = 5f;
    public float damageMediumVelocity = 15f;
    public float damageHighVelocity = 25f;
    public bool useWheelHealth = true;
    public float tireDamageIntensity = 1f;
    public float tireExplosionForce = 1000f;
    public Color rimEdgeEmissionColor = Color.Black;
    public string? customRimShaderEmissionColorProperty;

    // ---- Wheel-spin blur and hot brakes ----

    public bool useWheelSpinEffect = true;
    public bool useBrakesHeat = true;
    public string brakeMaterialEmissionColorProperty = "_EmissionColor";
    public Color brakeHeatEmissionColor = new(7.5f, 1.25f, 0f, 10f);
    public bool clampBrakeHeat = true;
    public bool brakeHeatAffectPerformance;

    int wheelHideRPMThreshold = 300;
    float brakeHeatingSpeed = 1f;
    float brakeCoolingSpeed = 1f;

    /// <summary>Wheel speed, in RPM, above which the spokes can't be seen anymore.</summary>
    public int WheelHideRPMThreshold
    {
        get => wheelHideRPMThreshold;
        set => wheelHideRPMThreshold = Math.Max(value, 1);
    }

    public float BrakeHeatingSpeed
    {
        get => brakeHeatingSpeed;
        set => brakeHeatingSpeed = Utility.Limit(value, 0.1f, 10f);
    }
    public float BrakeCoolingSpeed
    {
        get => brakeCoolingSpeed;
        set => brakeCoolingSpeed = Utility.Limit(value, 0.1f, 10f);
    }

    public bool AutomaticTransmission => transmissionType == TransmissionType.Automatic;
    public bool ManualTransmission => !AutomaticTransmission;
    public bool UseAdditionalMass => useWheelsMass || useEngineMass;
}
