namespace Rigwork.Core;

public partial class Vehicle
{
    void CollectParts()
    {
        trailerLink = GetComponent<VehicleTrailerLink>();
        audioMixers = AudioMixers;
        sfx?.Dispose();
        if (this is VehicleTrailer trailer)
            trailer.Restart();
        else
        {
            frontBrakes = Behaviour.FrontBrakes;
            rearBrakes = Behaviour.RearBrakes;
            (frontDifferential, centerDifferential, rearDifferential) = (
                Transmission.FrontDifferential,
                Transmission.CenterDifferential,
                Transmission.RearDifferential
            );
            frontDifferential?.Initialize();
            centerDifferential?.Initialize();
            rearDifferential?.Initialize();
            Transmission.GetGearShiftOverrideSpeed(0, out _); // Adapts the gear tables to the number of gears.
            if (!IsElectric && chassis && chassis.ExhaustModel)
                exhaustJoint = chassis.ExhaustModel.GetComponent<HingeJoint>();
        }
        exhaustHadJoint = exhaustJoint;
        sfx = new SFXSheet(this);
        vfx = new VFXSheet(this);
    }

    /// <summary>
    /// Caches the values that each physics step reads. Those of the engine and the gearbox are also refreshed after an upgrade, all others
    /// only by <see cref="Restart"/>.
    /// </summary>
    void CacheValues()
    {
        behaviourAccess = new(IsTrailer ? null : Behaviour);
        transmissionAccess = new(IsTrailer ? null : Transmission);
        engineAccess = Engine;
        grounds = Array.ConvertAll(Settings.Grounds, g => new VehicleGroundMapper.GroundAccess(g));
        wheelsAccess = Array.ConvertAll(wheels, w => new VehicleWheel.WheelAccess(w));
        wheelStats = new VehicleWheel.WheelStatsAccess[wheels.Length];
        groundsAppearance = new int[grounds.Length];
        orgAverageMotorWheelsFrictionStiffnessSqr = MotorWheels.Length == 0 ? 0f : MotorWheels.Average(StiffnessSqr);

        static float StiffnessSqr(VehicleWheel.WheelModule wheel) =>
            wheel.Instance is not { TireCompound: { } compound } one
                ? 1f
                : compound.GetStiffness(
                    compound.wheelColliderAccelerationFriction.GetStiffness(0f) * compound.wheelColliderSidewaysFriction.GetStiffness(0f),
                    one.Width * 1000f,
                    0f
                );
    }

    void FillUp()
    {
        stats.NOS = Behaviour.useNOS ? Behaviour.m_NOSCapacity * Behaviour.m_NOSBottlesCount : 0f;
        stats.bottleNOS = stats.NOS / Behaviour.m_NOSBottlesCount;
        stats.fuelTank = Behaviour.fuelCapacity;
    }

    public void RefillFuelTank()
    {
        if (!IsTrailer)
            stats.fuelTank = Behaviour.fuelCapacity;
    }

    /// <summary>Clears everything that is left from the previous <see cref="Restart"/>.</summary>
    public void Initialize()
    {
        GetOrCreateRigidbody();
        if (SFXParent)
            DestroyNow(SFXParent.SceneObject);
        if (VFXParent)
            DestroyNow(VFXParent.SceneObject);
        StopAllRoutines();

        trailerInstance = null;
        trailerLink = null;
        exhaustJoint = null;
        frontBrakes = null;
        rearBrakes = null;
        aiBehaviours = [];
        vehicleRenderers = [];
        darknessWeatherZones.Clear();
        fogWeatherZones.Clear();
        inputs = default;
        problems = default;
        stats = default;
        autoShutDownTimer =
            NOSRegenerateTimer =
            gearShiftRPMFactor =
            weightDistribution =
            orgAverageMotorWheelsFrictionStiffnessSqr =
            burnoutIntensity =
                0f;
        steerDirection = velocityDirection = default;
        isNOSGettingReady = isNOSReady = isOneShotNOSActive = false;
        shiftDownLockedUntil = 0f;
        isBodyVisible = true;
        lastActiveAIBehaviourIndex = -1;
    }

    public RigidBody? GetOrCreateRigidbody()
    {
        if (HasInternalErrors)
            return null;
        rigidbody = SceneObject.GetOrAddComponent<RigidBody>();
        rigidbody.UseGravity = true;
        rigidbody.IsKinematic = false;
        rigidbody.Mass = ChassisWeight;
        rigidbody.LinearDamping = Stability.Drag;
        rigidbody.AngularDamping = tmpAngularDrag;
        rigidbody.Velocity = rigidbody.AngularVelocity = Vector3.Zero;
        return rigidbody;
    }

    /// <summary>Sets up the rigid body again.</summary>
    public void Reset()
    {
        if (IsSetupDone)
            GetOrCreateRigidbody();
    }

    public void RefreshLayersAndTags()
    {
        if (!HasInternalErrors && !isAI)
            Tag = Settings.playerVehicleTag;
    }

    /// <summary>
    /// Finds the engine speed at which an automatic gearbox shifts up: above the torque peak, where the torque has dropped to a given
    /// share.
    /// </summary>
    public void RefreshGearShiftRPMFactor()
    {
        gearShiftRPMFactor = 1f;
        if (IsTrailer || Engine is not { } one)
            return;
        var share = Transmission.gearShiftTorqueMultiplier;
        if (Utility.Approximately(share, 0f))
            return;
        var rpm = Behaviour.PeakTorqueRPM;
        if (!Utility.Approximately(share, 1f))
        {
            var curve = Behaviour.TorqueCurve;
            for (var wanted = Behaviour.Torque * share; curve.Evaluate(rpm) > wanted; rpm++)
                if (rpm > one.maximumRPM)
                    return;
        }
        gearShiftRPMFactor = rpm / one.maximumRPM;
    }
}
