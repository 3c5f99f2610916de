namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Seconds until a car on show freezes: it has settled on its springs by then.</summary>
    const float GarageSettles = 2f, ShowRoomSettles = 0.1f;

    protected override void OnCreated() => ComeOut();
    protected override void OnEnabled() => ComeOut();

    /// <summary>
    /// Runs at the creation and again each time the car is switched on. One that could not start then, for want of a
    /// manager, gets its second chance at once.
    /// </summary>
    void ComeOut()
    {
        if (inGarage) Park(GarageSettles);
        if (inShowRoom) Park(ShowRoomSettles);
        if (Awaken) return;
        Log.Info("Restart car ");
        Restart();
    }

    void Park(float settlingTime)
    {
        if (GetComponent<RigidBody>() is { } body) body.IsKinematic = false;
        AudioMixers.EngineVolume = AudioMixers.ExhaustVolume = AudioMixers.ChargersEffectsVolume = 0f;
        CallLater(nameof(EnabledFalse), settlingTime);
    }

    /// <summary>Freezes a car on show.</summary>
    public void EnabledFalse()
    {
        if (GetComponent<RigidBody>() is { } body) body.IsKinematic = true;
        Enabled = false;
    }

    /// <summary>
    /// The whole start, in an order that its parts rely on: the car's own state first, then what reads it. A car with a
    /// bad set-up stops on the way and stays where it is.
    /// </summary>
    public void Restart()
    {
        Awaken = false;
        if (!IsSetupDone) return;
        GetOrCreateRigidbody();
        if (Problems.DisableVehicleOnInternalErrors() || HasSettingsProblem(ToolkitSettings.SettingsEditorFoldout.General)
            || HasSettingsProblem(ToolkitSettings.SettingsEditorFoldout.PlayerInputs) || HasSettingsProblem(ToolkitSettings.SettingsEditorFoldout.VFX)
            || !TryRestart()) return;

        foreach (var light in Lights) light.Restart();
        if (chassis) chassis.Restart();
        RestartAlone();
        foreach (var driver in aiBehaviours)
        {
            driver.Restart();
            driver.OnStart();
        }
        if (trailerLink) trailerLink.Restart();

        Awaken = false;
        foreach (var wheel in wheels)
            if (wheel is not null && wheel.Instance) wheel.Instance.Restart();
        foreach (var spin in WheelSpins) spin.Restart();
        if (!IsTrailer && Settings.useInterior) Interior.Restart();
        if (Problems.DisableVehicleOnWarnings() || Problems.DisableVehicleOnErrors()) return;
        Awaken = true;
        if (Problems.HasIssues)
            ToolkitDebug.Log($"The vehicle '{Name}' might have some issues that need to be fixed, for some features are currently unavailable unless they're fixed!", this, false);
    }

    bool HasSettingsProblem(ToolkitSettings.SettingsEditorFoldout area) => Settings.Problems.DisableToolkitBehaviourOnProblems(area, this);

    /// <summary>False also when it has just made the manager that was missing: the next start finds it.</summary>
    public bool TryRestart()
    {
        if (HasInternalErrors || !IsSetupDone || HasSettingsProblem(ToolkitSettings.SettingsEditorFoldout.General)) return false;
        if (Manager is { } manager && manager)
        {
            if (manager.Enabled) return true;
            ToolkitDebug.Warning("The Vehicle Manager seems to be disabled! Therefore some features aren't going to work as expected.", this, true);
        }
        else if (VehicleManager.GetOrCreateInstance())
            ToolkitDebug.Log("The Vehicle Manager couldn't be found! The Vehicle behaviour created a new one.", this, true);
        return false;
    }

    /// <summary>Builds the vehicle's own state, without its parts.</summary>
    public void RestartAlone()
    {
        Awaken = false;
        Initialize();
        if (Problems.DisableVehicleOnInternalErrors() || HasSettingsProblem(ToolkitSettings.SettingsEditorFoldout.General)
            || HasSettingsProblem(ToolkitSettings.SettingsEditorFoldout.VFX) || !TryRestart()) return;

        Transform.LocalScale = Vector3.One;
        RefreshWheels();
        RefreshBounds();
        RefreshAIBehaviours();
        TakeParts();
        TakeValues();
        stats = new StatsAccess(this);
        if (!IsTrailer) FillUp();
        Stability.TryRefreshWeightHeight();
        WeightDistribution();
        RefreshLayersAndTags();
        if (Problems.DisableVehicleOnWarnings() || Problems.DisableVehicleOnErrors()) return;

        if (!IsTrailer)
        {
            RequestChangeGear(Neutral, immediate: true);
            RefreshGearShiftRPMFactor();
            stats.isEngineRunning = Settings.engineStartMode == ToolkitSettings.EngineStartMode.Always || isAI;
        }
        Awaken = true;
        if (Manager!.autoRefreshVehicles) Manager.RefreshVehicles();
        if (Manager.autoRefreshPlayer) Manager.RefreshPlayer();
    }

    void TakeParts()
    {
        trailerLink = GetComponent<VehicleTrailerLink>();
        audioMixers = AudioMixers;
        sfx?.Dispose();
        if (this is VehicleTrailer trailer) trailer.Restart();
        else
        {
            (frontBrakes, rearBrakes) = (Behaviour.FrontBrakes, Behaviour.RearBrakes);
            (frontDifferential, centerDifferential, rearDifferential) = (Transmission.FrontDifferential, Transmission.CenterDifferential, Transmission.RearDifferential);
            frontDifferential?.Initialize();
            centerDifferential?.Initialize();
            rearDifferential?.Initialize();
            Transmission.GetGearShiftOverrideSpeed(0, out _); // Brings the gear tables in line with the number of gears.
            if (!IsElectric && chassis && chassis.ExhaustModel) exhaustJoint = chassis.ExhaustModel.GetComponent<HingeJoint>();
        }
        exhaustHadJoint = exhaustJoint;
        sfx = new SFXSheet(this);
        vfx = new VFXSheet(this);
    }

    /// <summary>Values that stay as they are until the next start.</summary>
    void TakeValues()
    {
        behaviourAccess = new(IsTrailer ? null : Behaviour);
        transmissionAccess = new(IsTrailer ? null : Transmission);
        engineAccess = Engine;
        grounds = Array.ConvertAll(Settings.Grounds, g => new VehicleGroundMapper.GroundAccess(g));
        wheelsAccess = Array.ConvertAll(wheels, w => new VehicleWheel.WheelAccess(w));
        wheelStats = new VehicleWheel.WheelStatsAccess[wheels.Length];
        groundsAppearance = new int[grounds.Length];
        orgAverageMotorWheelsFrictionStiffnessSqr = MotorWheels.Length == 0 ? 0f : MotorWheels.Average(StiffnessSqr);

        static float StiffnessSqr(VehicleWheel.WheelModule wheel) => wheel.Instance is not { TireCompound: { } compound } one ? 1f
            : compound.GetStiffness(compound.wheelColliderAccelerationFriction.GetStiffness(0f) * compound.wheelColliderSidewaysFriction.GetStiffness(0f), one.Width * 1000f, 0f);
    }

    void FillUp()
    {
        stats.NOS = Behaviour.useNOS ? Behaviour.m_NOSCapacity * Behaviour.m_NOSBottlesCount : 0f;
        stats.bottleNOS = stats.NOS / Behaviour.m_NOSBottlesCount;
        stats.fuelTank = Behaviour.fuelCapacity;
    }

    public void RefillFuelTank()
    {
        if (!IsTrailer) stats.fuelTank = Behaviour.fuelCapacity;
    }

    /// <summary>Forgets the start before.</summary>
    public void Initialize()
    {
        GetOrCreateRigidbody();
        if (SFXParent) DestroyNow(SFXParent.SceneObject);
        if (VFXParent) DestroyNow(VFXParent.SceneObject);
        StopAllRoutines();

        (trailerInstance, trailerLink, exhaustJoint, frontBrakes, rearBrakes) = (null, null, null, null, null);
        (aiBehaviours, vehicleRenderers) = ([], []);
        darknessWeatherZones.Clear();
        fogWeatherZones.Clear();
        (inputs, problems, stats) = (default, default, default);
        autoShutDownTimer = NOSRegenerateTimer = gearShiftRPMFactor = weightDistribution = orgAverageMotorWheelsFrictionStiffnessSqr = burnoutIntensity = 0f;
        steerDirection = velocityDirection = default;
        isNOSGettingReady = isNOSReady = isOneShotNOSActive = false;
        shiftDownLockedUntil = 0f;
        isBodyVisible = true;
        lastActiveAIBehaviourIndex = -1;
    }

    public RigidBody? GetOrCreateRigidbody()
    {
        if (HasInternalErrors) return null;
        rigidbody = SceneObject.GetOrAddComponent<RigidBody>();
        rigidbody.UseGravity = true;
        rigidbody.IsKinematic = false;
        rigidbody.Mass = ChassisWeight;
        rigidbody.LinearDamping = Stability.Drag;
        rigidbody.AngularDamping = tmpAngularDrag;
        rigidbody.Velocity = rigidbody.AngularVelocity = Vector3.Zero;
        return rigidbody;
    }

    /// <summary>Sets the body up afresh, as the game wants it after it has handed a car over.</summary>
    public void Reset()
    {
        if (IsSetupDone) GetOrCreateRigidbody();
    }

    public void RefreshLayersAndTags()
    {
        if (!HasInternalErrors && !isAI) Tag = Settings.playerVehicleTag;
    }

    /// <summary>Where past its peak the torque has fallen to the share at which an automatic gearbox shifts up.</summary>
    public void RefreshGearShiftRPMFactor()
    {
        gearShiftRPMFactor = 1f;
        if (IsTrailer || Engine is not { } one) return;
        var share = Transmission.gearShiftTorqueMultiplier;
        if (Utility.Approximately(share, 0f)) return;
        var rpm = Behaviour.PeakTorqueRPM;
        if (!Utility.Approximately(share, 1f))
        {
            var curve = Behaviour.TorqueCurve;
            for (var wanted = Behaviour.Torque * share; curve.Evaluate(rpm) > wanted; rpm++)
                if (rpm > one.maximumRPM) return;
        }
        gearShiftRPMFactor = rpm / one.maximumRPM;
    }

    protected override void OnDisabled()
    {
        if (!stats.isEngineStarting) return;
        if (!stats.isEngineRunning && sfx is not null && sfx.engineStartingSource is { } starter && starter) starter.StopAndDisable();
        stats.isEngineStarting = false;
    }

    protected override void OnDestroyed()
    {
        if (rigidbody) Destroy(rigidbody);
        sfx?.Dispose();
    }
}
