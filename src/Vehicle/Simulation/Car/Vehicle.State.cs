namespace Rigwork.Core;

public partial class Vehicle
{
    // ---- Parts; the authored ones are copied with the car ----

    internal VehicleChassis? chassis;
    internal VehicleExhaust[]? exhausts;
    internal VehicleLight[]? lights;
    internal BehaviourModule? behaviour;
    internal TransmissionModule? transmission;
    internal SteeringModule? steering;
    internal VehicleWheel.SuspensionModule? frontSuspension,
        rearSuspension;
    internal StabilityModule? stability;
    internal InteriorModule? interior;
    internal AudioMixersModule? audioMixers;

    [Runtime]
    internal RigidBody? rigidbody;

    [Runtime]
    internal VehicleTrailer? trailerInstance;

    [Runtime]
    internal VehicleTrailerLink? trailerLink;

    [Runtime]
    internal VehicleEngine? engine;

    [Runtime]
    internal VehicleCharger? turbocharger,
        supercharger;

    [Runtime]
    internal VehicleDifferential? frontDifferential,
        centerDifferential,
        rearDifferential;

    [Runtime]
    internal BrakeModule? frontBrakes,
        rearBrakes;

    [Runtime]
    internal HingeJoint? exhaustJoint;

    [Runtime]
    internal bool exhaustHadJoint;

    [Runtime]
    internal SFXSheet? sfx;

    [Runtime]
    internal VFXSheet? vfx;

    /// <summary>Hold the sounds and effects that the sheets make; a restart destroys them.</summary>
    [Runtime]
    public Transform? SFXParent { get; set; }

    [Runtime]
    public Transform? VFXParent { get; set; }

    [Runtime]
    Renderer[] vehicleRenderers = [];

    // ---- What the step works on ----

    [Runtime]
    internal InputsAccess inputs;

    [Runtime]
    internal StatsAccess stats;

    [Runtime]
    internal ProblemsAccess problems;

    [Runtime]
    internal VehicleGroundMapper.GroundAccess[] grounds = [];

    [Runtime]
    internal VehicleWheel.WheelAccess[] wheelsAccess = [];

    [Runtime]
    internal VehicleWheel.WheelStatsAccess[] wheelStats = [];

    /// <summary>How many wheels stand on each ground.</summary>
    [Runtime]
    internal int[] groundsAppearance = [];

    [Runtime]
    internal VehicleEngineAccess engineAccess;

    [Runtime]
    internal BehaviourAccess behaviourAccess;

    [Runtime]
    internal TransmissionAccess transmissionAccess;

    /// <summary>0..1.</summary>
    [Runtime]
    internal float burnoutIntensity;

    /// <summary>What the chargers make of the throttle, as a factor of the torque.</summary>
    [Runtime]
    float engineBoost;

    /// <summary>km/h; 0 until worked out.</summary>
    [Runtime]
    internal float topSpeed;

    /// <summary>Engine speed that an automatic gearbox shifts up at, as a share of the maximum.</summary>
    [Runtime]
    internal float gearShiftRPMFactor;

    // ---- What the car shows ----

    [Runtime]
    string currentGearToString = "N";
    public string CurrentGearToString => currentGearToString;

    /// <summary>A copy of the driver's inputs; a hitched trailer has those of its towing vehicle.</summary>
    public ref readonly InputsAccess Inputs
    {
        get
        {
            if (trailerInstance && trailerInstance.Joint.ConnectedVehicle is { } towing)
                inputs = towing.Inputs;
            return ref inputs;
        }
    }

    public ref readonly StatsAccess Stats => ref stats;

    public ProblemsAccess Problems => problems.IsSheetValid ? problems : problems = new ProblemsAccess(this);
}
