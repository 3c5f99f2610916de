namespace Rigwork.Core;

/// <summary>
/// One wheel of a vehicle: a tire model on top of the physics engine's wheel collider. The vehicle sets the torques and the steering angle
/// in its physics step, and this component applies them in the same step.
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

    /// <summary>Whether the wheel's model is moved and rotated in each frame.</summary>
    public bool wheelRenderer = true;

    /// <summary>In kg, at least 1.</summary>
    public float mass = 40f;

    /// <summary>How much the radius shrinks through wear before the tire bursts, in centimeters.</summary>
    public float tireThickness = 3f;

    /// <summary>Multiplier for the grip of the tire compound. Better rubber has a higher value.</summary>
    public float grip = 1f;

    public WheelFrictionCurve forwardFrictionCurve = new(0.2f, 1f, 0.8f, 0.75f, 1.5f);
    public WheelFrictionCurve sidewaysFrictionCurve = new(0.25f, 1f, 0.5f, 0.75f, 1.5f);

    // ---- Set by the vehicle in each step ----

    /// <summary>In N·m.</summary>
    [Runtime]
    public float motorTorque;

    /// <summary>In N·m.</summary>
    [Runtime]
    public float brakeTorque;

    /// <summary>In degrees.</summary>
    [Runtime]
    public float steerAngle;

    // ---- State of the last step ----

    /// <summary>Friction curve in use, from the tire compound.</summary>
    [Runtime]
    public VehicleTireCompound.WheelColliderFrictionCurve CurrentWheelColliderForwardFriction;

    /// <summary>Friction curve in use, from the tire compound.</summary>
    [Runtime]
    public VehicleTireCompound.WheelColliderFrictionCurve CurrentWheelColliderSidewaysFriction;

    [Runtime]
    public float CurrentSteerAngle { get; private set; }

    /// <summary>Steering angle that the model shows. It differs from the real angle if counter-steering is only visual.</summary>
    [Runtime]
    public float CurrentFakeSteerAngle { get; private set; }

    /// <summary>In meters; smaller with a worn or burst tire.</summary>
    [Runtime]
    public float CurrentRadius { get; private set; }

    [Runtime]
    public float RPM { get; private set; }

    /// <summary>In rad/s.</summary>
    [Runtime]
    public float AngularVelocity { get; private set; }

    /// <summary>Speed of the tread, in km/h.</summary>
    [Runtime]
    public float Speed { get; private set; }

    [Runtime]
    WheelHit hitInfo;

    [Runtime]
    WheelHit lateHitInfo;

    public ref readonly WheelHit HitInfo => ref hitInfo;

    /// <summary>Velocity at the contact point, in the wheel's local space.</summary>
    [Runtime]
    public Vector3 LocalVelocity { get; private set; }

    /// <summary>Velocity of the car's body, in the wheel's local space.</summary>
    [Runtime]
    public Vector3 RelativeVelocity { get; private set; }

    /// <summary>Angular velocity of the car's body, in the wheel's local space, in rad/s.</summary>
    [Runtime]
    public Vector3 LocalAngularVelocity { get; private set; }

    /// <summary>Contact with the ground, read late in the frame for effects.</summary>
    public ref readonly WheelHit LateHitInfo => ref lateHitInfo;

    public Vector3 LateLocalVelocity => ToOwnAxes(lateVelocity);
    public Vector3 LateRelativeVelocity => LateLocalVelocity;
    public Vector3 LateLocalAngularVelocity => ToOwnAxes(lateAngularVelocity);

    // In world space. Converting them on demand avoids computing the wheel's world rotation in every frame.
    [Runtime]
    Vector3 lateVelocity;

    [Runtime]
    Vector3 lateAngularVelocity;

    Vector3 ToOwnAxes(Vector3 direction) => Vector3.Transform(direction, Quaternion.Conjugate(Transform.Rotation));

    /// <summary>In degrees.</summary>
    [Runtime]
    public float CamberAngle { get; private set; }

    /// <summary>In degrees.</summary>
    [Runtime]
    public float CasterAngle { get; private set; }

    /// <summary>In degrees.</summary>
    [Runtime]
    public float ToeAngle { get; private set; }

    /// <summary>0 is cold, 1 is very hot.</summary>
    [Runtime]
    public float TireTemperature { get; private set; }

    [Runtime]
    public float RimTemperature { get; private set; }

    [Runtime]
    public float BrakeTemperature { get; private set; }

    /// <summary>Share of the brake torque that is lost to heat.</summary>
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

    /// <summary>Index into the settings' grounds; −1 for none.</summary>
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

    /// <summary>The suspension of the wheel's axle; null without a vehicle.</summary>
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
