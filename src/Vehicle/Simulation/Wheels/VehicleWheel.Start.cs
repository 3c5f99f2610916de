namespace Rigwork.Core;

public partial class VehicleWheel
{
    // Copied from the vehicle's entry for this wheel by Restart, and constant after that.
    [Runtime]
    bool isFront;

    [Runtime]
    bool isMotor;

    /// <summary>−1 left, 0 center, 1 right.</summary>
    [Runtime]
    int wheelPosition;

    /// <summary>Sets up the wheel from its vehicle's entry. The vehicle calls this when it is initialized.</summary>
    public void Restart()
    {
        Awaken = false;
        Initialize();
        if (HasInternalErrors || !IsSetupDone)
            return;
        if (VehicleInstance is not { } vehicle)
            throw new InvalidOperationException(
                $"No Vehicle Component found in parent! Vehicle Wheel instance \"{Name}\" cannot be executed."
            );
        if (Module is not { } module)
            throw new InvalidOperationException(
                $"No wheel module could be found in the Vehicle wheels list! Vehicle Wheel instance \"{Name}\" cannot be executed."
            );

        trailerInstance = vehicle as VehicleTrailer;
        isFront = module.IsFrontWheel;
        isMotor = module.IsMotorWheel;
        wheelPosition = (int)module.side;

        wheelCollider = GetComponentInChildren<WheelCollider>(includeInactive: true) is { } found
            ? found
            : new SceneObject("WheelCollider", Transform) { Layer = Settings.vehicleWheelsLayer }.AddComponent<WheelCollider>();
        wheelCollider.ForceAppPointDistance = 0f;
        TireHealth = 1f;

        suspension = Suspension;
        suspension?.LimitAngles();
        if (trailerInstance)
            brakeModule = trailerInstance.Brakes;
        else
            brakeModule = isFront ? vehicle.frontBrakes : vehicle.rearBrakes;
        UpdateFriction();

        FitModels(module);
        sfx = new SFXSheet(this);
        vfx = new VFXSheet(this);
        groundsStrengths = new float[Settings.Grounds.Length];
        Awaken = true;
    }

    /// <summary>Resets the wheel to its state before the first start.</summary>
    public void Initialize()
    {
        sfx = null;
        vfx?.Dispose();
        vfx = null;
        vehicleInstance = null;
        trailerInstance = null;
        brakeModule = null;
        suspension = null;
        moduleIndex = -1;
        damageZones.Clear();
        tireHealth = 0f;

        hitInfo = lateHitInfo = default;
        LocalVelocity = RelativeVelocity = LocalAngularVelocity = default;
        lateVelocity = lateAngularVelocity = default;
        CurrentRadius = RPM = LateRPM = AngularVelocity = Speed = 0f;
        motorTorque = brakeTorque = steerAngle = CurrentSteerAngle = CurrentFakeSteerAngle = 0f;
        CamberAngle = CasterAngle = ToeAngle = 0f;
        TireTemperature = RimTemperature = BrakeTemperature = BrakeTorqueLoss = 0f;
        IsGrounded = IsOffRoading = hasResetWheel = false;
        GroundMapper = null;
        GroundCollider = null;
        CurrentGroundIndex = CurrentGroundMapIndex = -1;
        ClampedCurrentGroundIndex = ClampedCurrentGroundMapIndex = 0;
        forwardSmoothSlip = sidewaysSmoothSlip = sqrRelativeVelocity = totalSlip = totalSlipFactor = sideOffset = 0f;
        forwardExtremumSlip = sidewaysExtremumSlip = averageExtremumSlip = 0f;
        forwardFrictionStiffnessMultiplier = sidewaysFrictionStiffnessMultiplier = 1f;
        donutIntensity = donutDirection = wheelRotationFromRPM = 0f;

        if (VFXParent)
            DestroyNow(VFXParent.SceneObject);
        if (SFXParent)
            DestroyNow(SFXParent.SceneObject);
        if (wheelCollider)
            DestroyNow(wheelCollider.SceneObject);
        wheelCollider = null;
        ForgetModels();
    }

    protected override void OnCreated() { }

    protected override void OnDestroyed()
    {
        vfx?.Dispose();
        Destroy(SceneObject);
    }
}
