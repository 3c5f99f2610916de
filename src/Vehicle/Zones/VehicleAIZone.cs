namespace Rigwork.AI;

/// <summary>A zone that makes AI drivers brake, pull the handbrake, or use nitrous.</summary>
public partial class VehicleAIZone : VehicleZone
{
    public enum AIZoneType
    {
        Brake,
        Handbrake,
        NOS,
    }

    public AIZoneType zoneType;

    float brakeSpeedTarget = 50f;
    float brakingIntensity = 1f;
    float handbrakeSlipTarget = 0.75f;
    float minimumNOSTarget = 0.5f;

    /// <summary>Speed, in km/h, above which a brake zone makes the car brake.</summary>
    public float BrakeSpeedTarget
    {
        get => brakeSpeedTarget;
        set => brakeSpeedTarget = Utility.AtLeast(value, 1f);
    }

    /// <summary>Strength of the brake or handbrake, 0 to 1.</summary>
    public float BrakingIntensity
    {
        get => brakingIntensity;
        set => brakingIntensity = Utility.Clamp01(value);
    }

    /// <summary>Forward slip of the rear wheels, 0 to 1.5, below which the AI driver pulls the handbrake.</summary>
    public float HandbrakeSlipTarget
    {
        get => handbrakeSlipTarget;
        set => handbrakeSlipTarget = Utility.Limit(value, 0f, 1.5f);
    }

    /// <summary>Remaining nitrous above which the car starts to use it, 0 to 1. A standard bottle holds 1.</summary>
    public float MinimumNOSTarget
    {
        get => minimumNOSTarget;
        set => minimumNOSTarget = Utility.Clamp01(value);
    }

    public VehicleAIPath? PathInstance => ContainerInstance as VehicleAIPath;
    public override ZoneType Type => ZoneType.AI;
}
