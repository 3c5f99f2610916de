namespace Rigwork.Core;

/// <summary>
/// The camera that follows the player's car; one in a scene. Its own object takes the pose, the cameras below it only shake
/// and give way to obstacles. Its files follow the frame: Orbit, Showcase, Framing, Placing with Rising.
/// </summary>
[CallOrder(50)]
public partial class VehicleFollower : ToolkitBehaviour
{
    /// <summary>A car that goes further in a frame than this, in metres, and than its speed allows, was put elsewhere.</summary>
    const float Jump = 4f;
    const float EarsReach = 2f;

    /// <summary>km/h.</summary>
    const float BlurFrom = 40f,
        FullBlur = 250f,
        AirShowsFrom = 100f;

    // ---- Set by the game ----

    /// <summary>Seconds for the way from one camera to the next; 0 cuts.</summary>
    public float cameraChangeTime = 1f;

    /// <summary>Height and distance come from the car's size.</summary>
    public bool autoSetDimensions;

    /// <summary>Metres, where they don't.</summary>
    public float distance = 4f,
        height = 1.5f;

    /// <summary>Multiplies the car's half length and half height.</summary>
    public float distanceMultiplier = 2f,
        heightMultiplier = 1.5f;

    /// <summary>Share of the height at rest.</summary>
    public float idleHeightMultiplier = 0.75f;

    /// <summary>km/h; below it the camera settles to its height at rest.</summary>
    public float idleMaximumSpeed = 30f;

    /// <summary>In the car's frame.</summary>
    public Vector3 lookPointOffset;
    public float shakeIntensityMultiplier = 1f,
        shakeSpeedMultiplier = 1f,
        mouseOrbitIntensity = 1f;

    /// <summary>1/s.</summary>
    public float rotationDamping = 3f,
        heightDamping = 2f;

    /// <summary>What pushes cameras away; cars never do.</summary>
    public int obstaclesMask = Layers.All;
    public float obstaclesOffset = 0.05f;

    /// <summary>What makes speed felt: the picture streams past, and the air.</summary>
    public PictureEffects? speedBlur;
    public ParticleSystem? speedParticle;

    [Runtime]
    Camera[] cameraInstances = [];

    [Runtime]
    VehicleCamera[]? cameras;

    [Runtime]
    VehicleCameraAccess[] camerasAccess = [];

    /// <summary>For each camera the car's pivot that it sits on; −1 for none.</summary>
    [Runtime]
    VehicleFollowerPivot?[] pivots = [];

    [Runtime]
    Vehicle? vehicleInstance;

    [Runtime]
    Vector3 lastPlace;

    [Runtime]
    AudioListener? ears;

    [Runtime]
    int currentCameraIndex,
        lastCameraIndex;
    float weight = 1f;

    /// <summary>How much of its own way it goes, 0 to 1; less holds it back at the start of a race.</summary>
    public float Weight
    {
        get => weight;
        set => weight = Utility.Clamp01(value);
    }

    public static VehicleFollower? Instance { get; internal set; }

    /// <summary>The player's car; another one makes the cameras start anew behind it.</summary>
    public Vehicle? VehicleInstance
    {
        get
        {
            if (Manager is { } manager && !ReferenceEquals(manager.PlayerVehicle, vehicleInstance))
            {
                vehicleInstance = manager.PlayerVehicle;
                Restart();
            }
            return vehicleInstance ? vehicleInstance : null;
        }
    }

    /// <summary>Those of the settings that this car has a place for; never empty.</summary>
    public VehicleCamera[]? Cameras => HasInternalErrors ? null : cameras ?? Settings.Cameras;

    public int CurrentCameraIndex
    {
        get => HasInternalErrors ? -1 : currentCameraIndex;
        set
        {
            if (HasInternalErrors || Cameras is not { } all)
                return;
            currentCameraIndex = Math.Clamp(value, 0, all.Length - 1);
            lastCameraIndex = LoopCameraIndex(currentCameraIndex - 1, all.Length);
        }
    }

    /// <summary>The player looks from inside: by one of the rig's cameras or by the car's own.</summary>
    public bool IsInsideVehicle =>
        vehicleInstance
        && (
            Showing(vehicleInstance) is { } own
                ? own.SceneObject == vehicleInstance.interiorCamera
                : pivots.ElementAtOrDefault(currentCameraIndex) is { IsDestroyed: false, IsInsideVehicle: true }
        );

    /// <summary>Through which the player looks now, the rig's or one of his car's; none while he looks from elsewhere.</summary>
    public Camera? View =>
        vehicleInstance && Showing(vehicleInstance) is { } own ? own : Array.Find(cameraInstances, static c => c.IsActiveAndEnabled);

    /// <summary>−1 stands for the last, the length for the first.</summary>
    public static int LoopCameraIndex(int index, int length) =>
        index >= length ? index - length
        : index < 0 ? index + length
        : index;

    // ---- Life ----

    public static VehicleFollower? GetOrCreateInstance()
    {
        if (HasInternalErrors)
            return null;
        if (Instance)
            return Instance;
        var found = SceneObject.FindFirst<VehicleFollower>(includeInactive: true);
        if (found)
            return Instance = found;

        var holder = new SceneObject("VehicleFollower");
        new SceneObject("Camera", holder.Transform).AddComponent<Camera>();
        return Instance = holder.AddComponent<VehicleFollower>();
    }

    protected override void OnEnabled()
    {
        if (!Instance)
            Instance = this;
        if (!Awaken)
            Restart();
    }

    protected override void OnDisabled()
    {
        if (Instance == this)
            Instance = null;
        Awaken = false;
    }

    /// <summary>Stands behind its car at once.</summary>
    public void Restart()
    {
        Awaken = false;
        if (HasInternalErrors || !IsSetupDone || Instance && Instance != this)
            return;
        cameraInstances = GetComponentsInChildren<Camera>(includeInactive: true);
        if (cameraInstances.Length == 0 || cameraInstances.Any(c => c.Transform == Transform))
            return;
        AddEars();
        ListCameras();
        CurrentCameraIndex = 0;
        ForgetOrbit();
        ForgetFraming();
        cameraChangeTimer = cameraChangeTime;
        Awaken = true;
        if (vehicleInstance)
            StandBehind(vehicleInstance);
    }

    void ListCameras()
    {
        List<(VehicleCamera Camera, VehicleFollowerPivot? Pivot)> list = [];
        var places = vehicleInstance && vehicleInstance.Chassis is { } chassis ? chassis.FollowerPivots : [];
        for (var i = 0; i < Settings.Cameras.Length; i++)
        {
            var camera = Settings.Cameras[i];
            if (camera.type == VehicleCamera.CameraType.Follower)
                list.Add((camera, null));
            else
                foreach (var place in places)
                    if (place.CameraIndex == i)
                        list.Add((camera, place));
        }
        if (list.Count == 0)
            list.Add((new VehicleCamera("Default"), null));
        cameras = [.. list.Select(l => l.Camera)];
        pivots = [.. list.Select(l => l.Pivot)];
        camerasAccess = [.. cameras.Select(c => new VehicleCameraAccess(c))];
        PreparePlaces(cameras.Length);
    }

    // ---- Every frame ----

    protected override void OnFrame()
    {
        if (!Awaken || VehicleInstance is not { } car || !car.SceneObject.ActiveInHierarchy)
            return;
        ReadInputs();
        SwitchCamera();
        Showcase(car);
        FeelSpeed(car.Stats.currentSpeed);
    }

    protected override void OnPhysicsStep()
    {
        if (Awaken && vehicleInstance && vehicleInstance.IsActiveAndEnabled)
            FeelLanding(vehicleInstance);
    }

    protected override void OnLateFrame()
    {
        if (!Awaken || !vehicleInstance || !vehicleInstance.SceneObject.ActiveInHierarchy)
            return;
        var place = vehicleInstance.Transform.Position;
        var expected = vehicleInstance.Stats.currentSpeed / 3.6f * Time.Delta;
        var hasJumped = Vector3.Distance(place, lastPlace) > Jump + 2f * expected;
        lastPlace = place;
        if (hasJumped)
            StandBehind(vehicleInstance);
        else
            Follow(vehicleInstance);
        PlaceEars(vehicleInstance);
    }

    void StandBehind(Vehicle car)
    {
        lastPlace = car.Transform.Position;
        ForgetFraming();
        Array.Fill(targetRotations, car.Transform.Rotation);
        Follow(car);
    }

    void Follow(Vehicle car)
    {
        Orbit();
        Calculations(car);
        UpdateCameras(car);
        ApplyTargets(car);
        ShakingAndObstaclesDetection(car);
        if (car.cameraDistance != 0f)
            heightMultiplier = car.cameraHeight - 0.3f;
    }

    // ---- What there is to feel; the cameras on the car share it ----

    /// <summary>0..1.</summary>
    [Runtime]
    internal float SpeedFelt { get; private set; }
    internal float NitrousFelt => NOSFieldOfViewFactor;

    /// <summary>Metres to the right and up, in this frame and by the last blow.</summary>
    internal Vector2 Trembling => shake;
    internal Vector2 Blow => smoothImpactVelocity;

    void FeelSpeed(float speed)
    {
        SpeedFelt = Utility.InverseLerp(BlurFrom, FullBlur, speed);
        // Seen from aside, the world doesn't stream out of the picture's middle.
        var ahead = 1f - Utility.Clamp01(MathF.Abs(xOrbitAngle) / 60f);
        if (speedBlur)
            speedBlur.SpeedBlur = ahead * SpeedFelt;
        if (speedParticle && speedParticle.SceneObject.ActiveSelf != speed > AirShowsFrom)
            speedParticle.SceneObject.SetActive(speed > AirShowsFrom);
    }

    // ---- Ears ----

    void AddEars()
    {
        if (ears)
            return;
        ears = GetComponentInChildren<AudioListener>(includeInactive: true);
        if (!ears)
            ears = new SceneObject("Ears", Transform).AddComponent<AudioListener>(l => l.Enabled = false);
    }

    /// <summary>
    /// The engine of a car seen from behind is 7 m away: one hears it from nearer by.
    /// While nobody looks from here, others hear.
    /// </summary>
    void PlaceEars(Vehicle car)
    {
        if (!ears)
            return;
        var view = View;
        if (ears.Enabled != (view is not null))
            ears.Enabled = view is not null;
        if (view is null)
            return;
        var middle = car.Transform.TransformPoint(car.Bounds.Centre);
        var way = view.Transform.Position - middle;
        var far = way.Length();
        ears.Transform.SetPositionAndRotation(
            far > EarsReach ? middle + way * (EarsReach / far) : view.Transform.Position,
            view.Transform.Rotation
        );
    }

    /// <summary>The one of the car's own cameras that is on.</summary>
    static Camera? Showing(Vehicle car)
    {
        foreach (var holder in car.cameraArray)
            if (holder && holder.ActiveInHierarchy)
                return holder.GetComponent<Camera>();
        return null;
    }
}
