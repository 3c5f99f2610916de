namespace Rigwork.Core;

/// <summary>
/// One wheel of a vehicle: a tyre model on top of the engine's wheel collider. The vehicle writes the torques and the
/// steer angle in its physics step; this component applies them in the same step.
/// </summary>
[CallOrder(20)]
public partial class VehicleWheel : ToolkitBehaviour
{
    public enum Side
    {
        Left = -1,
        Middle = 0,
        Right = 1,
    }

    public enum DriveTrain
    {
        Rear = -1,
        Front = 1,
    }

    // ---- Authored ----

    /// <summary>Place and turn the wheel's model each frame.</summary>
    public bool wheelRenderer = true;

    /// <summary>kg, at least 1.</summary>
    public float mass = 40f;

    /// <summary>Centimetres of tyre wall that collapse when it goes flat.</summary>
    public float tireThickness = 3f;

    /// <summary>Factor of what the tyre compound holds: better rubber.</summary>
    public float grip = 1f;
    public WheelFrictionCurve forwardFrictionCurve = new(0.2f, 1f, 0.8f, 0.75f, 1.5f);
    public WheelFrictionCurve sidewaysFrictionCurve = new(0.25f, 1f, 0.5f, 0.75f, 1.5f);

    // ---- Asked for by the vehicle, each step ----

    /// <summary>N·m.</summary>
    [Runtime]
    public float motorTorque,
        brakeTorque;

    /// <summary>Degrees.</summary>
    [Runtime]
    public float steerAngle;

    // ---- State of the last step ----

    /// <summary>The compound's curves in use.</summary>
    [Runtime]
    public VehicleTireCompound.WheelColliderFrictionCurve CurrentWheelColliderForwardFriction,
        CurrentWheelColliderSidewaysFriction;

    [Runtime]
    public float CurrentSteerAngle { get; private set; }

    /// <summary>What the model shows; differs when counter-steering is for the eye only.</summary>
    [Runtime]
    public float CurrentFakeSteerAngle { get; private set; }

    /// <summary>Metres; smaller with a flat tyre.</summary>
    [Runtime]
    public float CurrentRadius { get; private set; }

    [Runtime]
    public float RPM { get; private set; }

    /// <summary>rad/s.</summary>
    [Runtime]
    public float AngularVelocity { get; private set; }

    /// <summary>km/h at the tyre's tread.</summary>
    [Runtime]
    public float Speed { get; private set; }

    [Runtime]
    WheelHit hitInfo,
        lateHitInfo;
    public ref readonly WheelHit HitInfo => ref hitInfo;

    /// <summary>In the wheel's own axes: at the contact point, of the body's centre, and of its turning (rad/s).</summary>
    [Runtime]
    public Vector3 LocalVelocity { get; private set; }

    [Runtime]
    public Vector3 RelativeVelocity { get; private set; }

    [Runtime]
    public Vector3 LocalAngularVelocity { get; private set; }

    /// <summary>The same, read late in the frame for effects.</summary>
    public ref readonly WheelHit LateHitInfo => ref lateHitInfo;
    public Vector3 LateLocalVelocity => ToOwnAxes(lateVelocity);
    public Vector3 LateRelativeVelocity => LateLocalVelocity;
    public Vector3 LateLocalAngularVelocity => ToOwnAxes(lateAngularVelocity);

    /// <summary>In the world's axes: few ask for them, and the wheel's pose in the world costs something in each frame.</summary>
    [Runtime]
    Vector3 lateVelocity,
        lateAngularVelocity;

    Vector3 ToOwnAxes(Vector3 direction) => Vector3.Transform(direction, Quaternion.Conjugate(Transform.Rotation));

    /// <summary>Degrees.</summary>
    [Runtime]
    public float CamberAngle { get; private set; }

    [Runtime]
    public float CasterAngle { get; private set; }

    [Runtime]
    public float ToeAngle { get; private set; }

    /// <summary>0 is cold, 1 very hot.</summary>
    [Runtime]
    public float TireTemperature { get; private set; }

    [Runtime]
    public float RimTemperature { get; private set; }

    [Runtime]
    public float BrakeTemperature { get; private set; }

    /// <summary>Share of the brake torque that heat takes away.</summary>
    [Runtime]
    public float BrakeTorqueLoss { get; private set; }

    [Runtime]
    public bool IsGrounded { get; private set; }

    [Runtime]
    public bool IsOffRoading { get; private set; }

    [Runtime]
    public VehicleGroundMapper? GroundMapper { get; private set; }

    [Runtime]
    public Collider? GroundCollider { get; private set; }

    /// <summary>In the settings' list of grounds; −1 without one.</summary>
    [Runtime]
    public int CurrentGroundIndex { get; private set; } = -1;

    [Runtime]
    public int CurrentGroundMapIndex { get; private set; } = -1;

    [Runtime]
    public int ClampedCurrentGroundIndex { get; private set; }

    [Runtime]
    public int ClampedCurrentGroundMapIndex { get; private set; }

    // ---- Parts ----

    [Runtime]
    internal WheelCollider? wheelCollider;

    [Runtime]
    internal SFXSheet? sfx;

    [Runtime]
    internal VFXSheet? vfx;

    [Runtime]
    public Transform? VFXParent { get; set; }

    [Runtime]
    public Transform? SFXParent { get; set; }

    [Runtime]
    internal Vehicle? vehicleInstance;

    [Runtime]
    internal VehicleTrailer? trailerInstance;

    [Runtime]
    internal Vehicle.BrakeModule? brakeModule;

    [Runtime]
    internal SuspensionModule? suspension;

    [Runtime]
    int moduleIndex = -1;

    public Vehicle? VehicleInstance =>
        vehicleInstance ? vehicleInstance : vehicleInstance = GetComponentInParent<Vehicle>(includeInactive: true);
    public VehicleTrailer? TrailerInstance =>
        trailerInstance ? trailerInstance : trailerInstance = GetComponentInParent<VehicleTrailer>(includeInactive: true);

    /// <summary>This wheel's entry in the vehicle's list.</summary>
    public WheelModule? Module
    {
        get => ModuleIndex is >= 0 and var index ? VehicleInstance!.Wheels[index] : null;
        set
        {
            if (value is not null && ModuleIndex is >= 0 and var index)
                VehicleInstance!.Wheels[index] = value;
        }
    }

    public int ModuleIndex
    {
        get
        {
            if (VehicleInstance is not { } vehicle || vehicle.Wheels.Length == 0)
                return -1;
            var wheels = vehicle.Wheels;
            if (moduleIndex >= 0 && moduleIndex < wheels.Length)
                return moduleIndex;
            return moduleIndex = Array.FindIndex(wheels, w => w.Instance == this);
        }
    }

    /// <summary>The axle's; none without a vehicle.</summary>
    public SuspensionModule? Suspension
    {
        get
        {
            if (VehicleInstance is not { } vehicle || Module is not { } module)
                return suspension = null;
            return suspension = module.IsFrontWheel && !module.IsTrailerWheel ? vehicle.FrontSuspension : vehicle.RearSuspension;
        }
    }

    protected override void OnPhysicsStep()
    {
        if (!Awaken)
            return;
        UpdateFriction();
        UpdateTorque();
        UpdateGeometryAngles();
        if (!trailerInstance)
            UpdateDonut();
    }
}
