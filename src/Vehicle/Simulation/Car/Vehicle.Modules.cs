namespace Rigwork.Core;

public partial class Vehicle
{
    // A trailer has no powertrain, steering or cabin, so these modules are null, and no caller asks for them. All other vehicles always
    // have every module: a missing or invalid one is replaced with default values.

    public BehaviourModule Behaviour
    {
        get
        {
            if (IsTrailer)
                return null!;
            return behaviour is { IsValid: true } ? behaviour : behaviour = new(this);
        }
    }

    public TransmissionModule Transmission
    {
        get
        {
            if (IsTrailer)
                return null!;
            return transmission is { IsValid: true } ? transmission : transmission = new(this);
        }
    }

    public SteeringModule Steering
    {
        get
        {
            if (IsTrailer)
                return null!;
            return steering is { IsValid: true } ? steering : steering = new(this);
        }
    }

    public InteriorModule Interior
    {
        get
        {
            if (IsTrailer)
                return null!;
            return interior is { IsValid: true } ? interior : interior = new(this);
        }
    }

    public AudioMixersModule AudioMixers
    {
        get
        {
            if (IsTrailer)
                return null!;
            return audioMixers is { IsValid: true } ? audioMixers : audioMixers = new(this);
        }
    }

    public VehicleWheel.SuspensionModule FrontSuspension => IsTrailer ? null! : Bound(ref frontSuspension);
    public VehicleWheel.SuspensionModule RearSuspension => Bound(ref rearSuspension);

    public StabilityModule Stability
    {
        get
        {
            if (stability is { IsValid: true })
                return stability;
            return stability = stability is null ? new(this) : new(this, stability);
        }
    }

    public void SetStability(StabilityModule? module)
    {
        if (module is not null)
            stability = module;
    }

    VehicleWheel.SuspensionModule Bound(ref VehicleWheel.SuspensionModule? module)
    {
        if (module is { IsValid: true })
            return module;
        return module = module is null ? new(this) : new(this, module);
    }

    // ---- Presets, shared with other vehicles ----

    public VehicleEngine? Engine => IsTrailer ? null : engine = Behaviour.Engine;
    public VehicleCharger? Turbocharger => IsTrailer || !Behaviour.IsTurbocharged ? null : turbocharger = Behaviour.Turbocharger;
    public VehicleCharger? Supercharger => IsTrailer || !Behaviour.IsSupercharged ? null : supercharger = Behaviour.Supercharger;

    // ---- Other parts ----

    public RigidBody? Rigidbody => rigidbody;

    /// <summary>Only a child of the vehicle can be its chassis.</summary>
    public VehicleChassis? Chassis
    {
        get => chassis;
        set
        {
            if (value && value.Transform != Transform && value.Transform.IsChildOf(Transform))
                chassis = value;
        }
    }

    public VehicleExhaust[] Exhausts
    {
        get => IsTrailer ? [] : exhausts ??= [];
        set
        {
            if (!IsTrailer)
                exhausts = value;
        }
    }

    public VehicleLight[] Lights
    {
        get => lights ??= [];
        set => lights = value;
    }
    public VehicleTrailerLink? TrailerLink => trailerLink;

    public bool IsTrailer
    {
        get
        {
            if (!trailerInstance)
                trailerInstance = this as VehicleTrailer;
            return trailerInstance;
        }
    }

    /// <summary>A trailer is electric if its towing vehicle is.</summary>
    public bool IsElectric
    {
        get
        {
            if (IsTrailer)
                return trailerInstance!.Joint.ConnectedVehicle is { } towing && towing.IsElectric;
            return Behaviour
                is { vehicleType: VehicleType.Car, carClass: CarClass.Electric }
                    or { vehicleType: VehicleType.HeavyTruck, heavyTruckClass: HeavyTruckClass.Electric };
        }
    }

    /// <summary>Whether this is a template rather than a car in a scene.</summary>
    public bool IsPrefab => Game.Current.Scenes.IsTemplate(SceneObject);

    /// <summary>In km/h.</summary>
    public float TopSpeed
    {
        get
        {
            if (topSpeed != 0f || IsTrailer)
                return topSpeed;
            var last = Transmission.GearsCount - 1;
            if (Transmission.AutoGearRatios)
                topSpeed = Behaviour.topSpeed;
            else if (Transmission.GetGearShiftOverrideSpeed(last, out var overrideSpeed))
                topSpeed = overrideSpeed;
            else
                topSpeed = Transmission.GetSpeedTarget(1, last);
            return topSpeed;
        }
    }
}
