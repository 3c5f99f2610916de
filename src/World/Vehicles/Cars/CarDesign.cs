using Rigwork.Base;
using Rigwork.Core;

namespace ZarnWorld;

/// <summary>
/// What an engineer writes about a car, beside what its model shows: wheels, track and wheelbase come from there.
/// </summary>
public sealed record CarDesign
{
    public required string Id { get; init; }

    /// <summary>The name of one of the settings' engines.</summary>
    public required string Engine { get; init; }

    /// <summary>hp and N·m as tuned for this car; 0 leaves the engine's own.</summary>
    public float Power { get; init; }
    public float Torque { get; init; }

    /// <summary>Where it is heard from.</summary>
    public VehicleEngine.EnginePosition EnginePlace { get; init; } = VehicleEngine.EnginePosition.Front;

    /// <summary>The name of one of the settings' turbochargers; else the one that the engine is sold with.</summary>
    public string? Turbo { get; init; }
    public Vehicle.CarClass Class { get; init; } = Vehicle.CarClass.Road;
    public Vehicle.Train Drive { get; init; } = Vehicle.Train.RWD;

    /// <summary>kg.</summary>
    public float Weight { get; init; } = 1500f;

    /// <summary>Share of it on the rear axle.</summary>
    public float RearWeight { get; init; } = 0.5f;

    /// <summary>Metres that the centre of mass lies above the ground.</summary>
    public float WeightHeight { get; init; } = 0.5f;

    /// <summary>km/h in the last gear at the redline.</summary>
    public float TopSpeed { get; init; } = 270f;

    /// <summary>With a clutch, or with a converter that slips at walking pace. Both shift by themselves if the player wishes.</summary>
    public Vehicle.TransmissionModule.GearboxType Gearbox { get; init; }
    public int Gears { get; init; } = 5;

    /// <summary>Seconds for a change, the clutch included.</summary>
    public float ShiftTime { get; init; } = 0.25f;

    /// <summary>The share of the torque that goes to the rear; for all-wheel drive.</summary>
    public float RearTorque { get; init; } = 0.5f;

    /// <summary>Share of the engine's torque that an axle can move to its slower wheel.</summary>
    public float DifferentialLock { get; init; } = 0.4f;

    public BrakeDesign FrontBrakes { get; init; } = new(0.33f, 4);
    public BrakeDesign RearBrakes { get; init; } = new(0.33f, 4);

    /// <summary>The name of one of the settings' tyre compounds.</summary>
    public string Tyres { get; init; } = TireCompounds.Street;

    /// <summary>How far the driven wheels may slip before traction control takes torque away: a tyre pulls best at about 0.12.</summary>
    public float TractionSlip { get; init; } = 0.15f;

    /// <summary>km/h from which stability control brakes single wheels in a slide. Above 60 the throttle steers until then.</summary>
    public float StabilityFrom { get; init; } = 10f;

    /// <summary>Degrees, at rest and at speed.</summary>
    public float SteerAngle { get; init; } = 35f;
    public float SteerAngleAtSpeed { get; init; } = 10f;

    /// <summary>Hz at which the body bobs on its springs.</summary>
    public float SpringRate { get; init; } = 1.5f;

    /// <summary>Metres of travel.</summary>
    public float SpringTravel { get; init; } = 0.2f;

    /// <summary>N/m at each axle, as stiff as the springs' travel asks for at least; 0 for a soft car without bars.</summary>
    public float AntiSway { get; init; } = 10000f;

    /// <summary>0..1: how well it takes a hard turn.</summary>
    public float Handling { get; init; } = 1f;

    /// <summary>0..1: how much the car's way follows its nose by itself. Less lets the tail step out.</summary>
    public float SteerHelp { get; init; } = 1f;

    /// <summary>1/s at which a turn of the body dies down by itself. Less lets the tail come round.</summary>
    public float YawDamping { get; init; } = 1.5f;
    public float Downforce { get; init; } = 50f;

    /// <summary>Sold with a large bottle; all others have a small one.</summary>
    public bool HasNitrous { get; init; }

    /// <summary>Share of the torque that burning nitrous adds.</summary>
    public float NitrousBoost => HasNitrous ? 0.5f : 0.4f;
}

/// <summary>Disc diameter in metres.</summary>
public sealed record BrakeDesign(float Diameter, int Pistons, Vehicle.BrakeModule.BrakeType Type = Vehicle.BrakeModule.BrakeType.Steel);
