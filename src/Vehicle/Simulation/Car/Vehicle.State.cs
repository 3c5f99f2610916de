namespace Rigwork.Core;

public partial class Vehicle
{
    // ---- Parts ----

    internal VehicleChassis? chassis;
    internal VehicleExhaust[]? exhausts;
    internal VehicleLight[]? lights;
    internal BehaviourModule? behaviour;
    internal TransmissionModule? transmission;
    internal SteeringModule? steering;
    internal VehicleWheel.SuspensionModule? frontSuspension;
    internal VehicleWheel.SuspensionModule? rearSuspension;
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
    internal VehicleCharger? turbocharger;

    [Runtime]
    internal VehicleCharger? supercharger;

    [Runtime]
    internal VehicleDifferential? frontDifferential;

    [Runtime]
    internal VehicleDifferential? centerDifferential;

    [Runtime]
    internal VehicleDifferential? rearDifferential;

    [Runtime]
    internal BrakeModule? frontBrakes;

    [Runtime]
    internal BrakeModule? rearBrakes;

    [Runtime]
    internal HingeJoint? exhaustJoint;

    [Runtime]
    internal bool exhaustHadJoint;

    [Runtime]
    internal SFXSheet? sfx;

    [Runtime]
    internal VFXSheet? vfx;

    /// <summary>Parent of the sounds that <see cref="SFXSheet"/> creates. A restart destroys them.</summary>
    [Runtime]
    public Transform? SFXParent { get; set; }

    /// <summary>Parent of the effects that <see cref="VFXSheet"/> creates. A restart destroys them.</summary>
    [Runtime]
    public Transform? VFXParent { get; set; }

    [Runtime]
    Renderer[] vehicleRenderers = [];

    // ---- Data for the physics step ----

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

    /// <summary>Number of wheels on each kind of ground.</summary>
    [Runtime]
    internal int[] groundsAppearance = [];

    [Runtime]
    internal VehicleEngineAccess engineAccess;

    [Runtime]
    internal BehaviourAccess behaviourAccess;

    [Runtime]
    internal TransmissionAccess transmissionAccess;

    /// <summary>0 to 1.</summary>
    [Runtime]
    internal float burnoutIntensity;

    /// <summary>Torque multiplier of the chargers. It depends on the throttle and the engine speed.</summary>
    [Runtime]
    float engineBoost;

    /// <summary>In km/h; 0 until calculated.</summary>
    [Runtime]
    internal float topSpeed;

    /// <summary>Engine speed at which an automatic gearbox shifts up, as a share of the maximum.</summary>
    [Runtime]
    internal float gearShiftRPMFactor;

    // ---- State for others to read ----

    [Runtime]
    string currentGearToString = "N";
    public string CurrentGearToString => currentGearToString;

    /// <summary>The driver's inputs. A hitched trailer uses those of its towing vehicle.</summary>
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
