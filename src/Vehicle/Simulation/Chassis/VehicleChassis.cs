namespace Rigwork.Core;

public enum VehicleEngineChassisTorque
{
    Off,
    Auto,
    AlwaysOn,
}

/// <summary>
/// The body of a vehicle: its wings, engine position, shaking exhaust, and lamps. A trailer uses only the lamps and the ignored colliders.
/// </summary>
[CallOrder(30)]
public partial class VehicleChassis : ToolkitBehaviour
{
    /// <summary>Movement of the exhaust, in meters, while the starter turns.</summary>
    const float StarterShake = 0.0016180001f;

    /// <summary>Movement of the exhaust, in meters, at full engine power.</summary>
    const float PowerShake = 0.001618f;

    /// <summary>Whether the engine's torque twists the body.</summary>
    public VehicleEngineChassisTorque engineChassisTorque = VehicleEngineChassisTorque.Auto;

    public WingModule[] wings = [];

    /// <summary>Parts of the body that don't collide with the ground.</summary>
    public Collider[] ignoredColliders = [];

    /// <summary>Whether the exhaust has one shake intensity for all axes, or one for each.</summary>
    public Utility.Precision exhaustShakingPrecision;

    VehicleEngine.EnginePosition enginePosition;
    float enginePositionOffset;
    float engineChassisTorqueMultiplier = 1f;
    Transform? exhaustModel;
    Vector3 exhaustShakeIntensity = Vector3.One;

    [Runtime]
    internal Vehicle? vehicleInstance;

    [Runtime]
    VehicleTrailer? trailerInstance;

    [Runtime]
    Vector3 engineCenterPosition;

    [Runtime]
    Vector3 orgExhaustModelPosition;

    [Runtime]
    VehicleFollowerPivot[]? followerPivots;

    public Vehicle? VehicleInstance =>
        vehicleInstance ? vehicleInstance : vehicleInstance = GetComponentInParent<Vehicle>(includeInactive: true);

    bool IsOnTrailer => VehicleInstance is { } vehicle && vehicle.IsTrailer;

    // ---- Engine ----

    /// <summary>In the chassis's local space.</summary>
    public Vector3 EngineCenterPosition
    {
        get
        {
            if (IsOnTrailer)
                return Vector3.Zero;
            if (engineCenterPosition.LengthSquared() < 1e-10f)
                RecalculateEnginePosition();
            return engineCenterPosition;
        }
    }

    public VehicleEngine.EnginePosition EnginePosition
    {
        get => IsOnTrailer ? VehicleEngine.EnginePosition.Front : enginePosition;
        set
        {
            if (IsOnTrailer || value == enginePosition)
                return;
            enginePosition = value;
            EnginePositionOffset = value == VehicleEngine.EnginePosition.MidRear ? 0.5f : 0f;
        }
    }

    /// <summary>0 at the engine's end of the body, 1 in the middle.</summary>
    public float EnginePositionOffset
    {
        get => IsOnTrailer ? 0f : enginePositionOffset;
        set
        {
            if (IsOnTrailer)
                return;
            enginePositionOffset = value;
            RecalculateEnginePosition();
        }
    }

    public float EngineChassisTorqueMultiplier
    {
        get => engineChassisTorqueMultiplier;
        set => engineChassisTorqueMultiplier = Utility.AtLeast(value, 0f);
    }

    public void RecalculateEnginePosition()
    {
        if (!VehicleInstance || IsOnTrailer)
            return;
        var body = VehicleInstance.ChassisBounds;
        var end = body.Center.Z + (enginePosition == VehicleEngine.EnginePosition.Front ? body.Extents.Z : -body.Extents.Z);
        engineCenterPosition = new(0f, body.Center.Y, Utility.Lerp(end, body.Center.Z, enginePositionOffset));
    }

    // ---- Exhaust ----

    public Transform? ExhaustModel
    {
        get => IsOnTrailer ? null : exhaustModel;
        set
        {
            if (!IsOnTrailer && (!value || value.IsChildOf(Transform)))
                exhaustModel = value;
        }
    }

    public Vector3 ExhaustShakeIntensity
    {
        get => IsOnTrailer ? Vector3.Zero : exhaustShakeIntensity;
        set
        {
            if (IsOnTrailer)
                return;
            exhaustShakeIntensity = Vector3.Max(exhaustShakingPrecision == Utility.Precision.Advanced ? value : new(value.X), Vector3.Zero);
        }
    }

    void ShakeExhaust(Vehicle vehicle)
    {
        if (!exhaustModel || vehicle.stats.isElectric)
            return;
        var strength = vehicle.stats.isEngineStarting
            ? StarterShake
            : vehicle.stats.rawEnginePower / vehicle.engineAccess.power * PowerShake;
        exhaustModel.LocalPosition = orgExhaustModelPosition + strength * Utility.RandomInUnitSphere() * exhaustShakeIntensity;
    }

    // ---- Life ----

    public void Restart()
    {
        Awaken = false;
        Initialize();
        if (HasInternalErrors || !IsSetupDone || !VehicleInstance)
            return;
        if (VehicleInstance.IsTrailer)
            trailerInstance = VehicleInstance as VehicleTrailer;
        else
            foreach (var wing in wings)
                wing.Start(this);
        IgnoreColliders(true);
        if (!trailerInstance && exhaustModel)
            orgExhaustModelPosition = exhaustModel.LocalPosition;
        Awaken = true;
    }

    /// <summary>Returns wings and exhaust to their start positions; otherwise each restart would move them further.</summary>
    public void Initialize()
    {
        if (!IsOnTrailer)
        {
            foreach (var wing in wings)
                wing.RestorePose();
            if (exhaustModel && orgExhaustModelPosition != Vector3.Zero)
                exhaustModel.LocalPosition = orgExhaustModelPosition;
            orgExhaustModelPosition = Vector3.Zero;
        }
        trailerInstance = null;
    }

    protected override void OnFrame()
    {
        if (!Awaken || trailerInstance || !vehicleInstance)
            return;
        MoveWings(vehicleInstance);
        ShakeExhaust(vehicleInstance);
    }

    protected override void OnPhysicsStep()
    {
        if (!Awaken || trailerInstance || !vehicleInstance)
            return;
        PushWings(vehicleInstance);
    }

    protected override void OnLateFrame()
    {
        if (!Awaken || !vehicleInstance || HasInternalErrors || !Settings.useLights)
            return;
        foreach (var light in vehicleInstance.Lights)
            light.Update();
    }

    // ---- Colliders ----

    public void IgnoreColliders(bool ignore)
    {
        foreach (var part in ignoredColliders)
            IgnoreCollider(part, ignore);
    }

    public void IgnoreCollider(Collider? part, bool ignore)
    {
        if (!part)
            return;
        if (!part.Transform.IsChildOf(Transform))
        {
            ToolkitDebug.Error("The requested collider to ignore is not a part of the Chassis colliders.", this, true);
            return;
        }
        if (!Manager)
            return;
        foreach (var ground in Manager.GroundMappers)
            if (ground.ColliderInstance)
                Physics.IgnoreCollision(part, ground.ColliderInstance, ignore);
    }

    // ---- Camera pivots ----

    public VehicleFollowerPivot[] FollowerPivots
    {
        get
        {
            if (IsOnTrailer)
                return [];
            if (followerPivots is null)
                RefreshFollowerPivots();
            return followerPivots!;
        }
    }

    public VehicleFollowerPivot[] CameraPivots => FollowerPivots;

    /// <summary>Collects the body's pivots under one parent object.</summary>
    public void RefreshFollowerPivots()
    {
        if (IsOnTrailer)
            return;
        followerPivots = GetComponentsInChildren<VehicleFollowerPivot>(includeInactive: true);
        if (followerPivots.Length == 0 || !VehicleInstance || VehicleInstance.IsPrefab)
            return;

        if (Transform.Find("CameraPivots") is { } old)
            old.Name = "FollowerPivots";
        var holder = Transform.Find("FollowerPivots") ?? new SceneObject("FollowerPivots", Transform).Transform;
        foreach (var pivot in followerPivots)
            pivot.Transform.SetParent(holder);
    }
}
