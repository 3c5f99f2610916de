namespace Rigwork.AI;

/// <summary>Tells the computer drivers inside it to brake, to slide, or to use their nitrous.</summary>
public partial class VehicleAIZone : VehicleZone
{
    public enum AIZoneType
    {
        Brake,
        Handbrake,
        NOS,
    }

    public AIZoneType zoneType;

    float brakeSpeedTarget = 50f,
        brakingIntensity = 1f,
        handbrakeSlipTarget = 0.75f,
        minimumNOSTarget = 0.5f;

    /// <summary>km/h above which a brake zone brakes.</summary>
    public float BrakeSpeedTarget
    {
        get => brakeSpeedTarget;
        set => brakeSpeedTarget = Utility.AtLeast(value, 1f);
    }

    /// <summary>0..1, of the brake or handbrake.</summary>
    public float BrakingIntensity
    {
        get => brakingIntensity;
        set => brakingIntensity = Utility.Clamp01(value);
    }

    /// <summary>The handbrake is pulled until the rear wheels slip so much, 0..1.5.</summary>
    public float HandbrakeSlipTarget
    {
        get => handbrakeSlipTarget;
        set => handbrakeSlipTarget = Utility.Limit(value, 0f, 1.5f);
    }

    /// <summary>The nitrous is used while more than this is left, 0..1.</summary>
    public float MinimumNOSTarget
    {
        get => minimumNOSTarget;
        set => minimumNOSTarget = Utility.Clamp01(value);
    }

    public VehicleAIPath? PathInstance => ContainerInstance as VehicleAIPath;
    public override ZoneType Type => ZoneType.AI;
}
