namespace Rigwork.Base;

/// <summary>An engine that cars choose from the settings. Speeds are in RPM, power in hp, torque in N·m and mass in kg.</summary>
public sealed partial class VehicleEngine : ToolkitComponent
{
    public enum EngineType
    {
        Inline,
        V,
        Boxer,
        W,
        Rotary,
        Electric,
    }

    public enum EngineFuelType
    {
        Diesel,
        Gas,
    }

    public enum EnginePosition
    {
        Front,
        MidRear,
        Rear,
    }

    public string name;
    public EngineType type;
    public EngineFuelType fuelType = EngineFuelType.Gas;
    public float mass = 200f;

    // minimum ≤ redline ≤ over-rev ≤ maximum
    public float minimumRPM = 1000f;
    public float redlineRPM = 5500f;
    public float overRevRPM = 6000f;
    public float maximumRPM = 7000f;
    public float power = 300f;
    public float torque = 400f;
    float peakPowerRPM = 5000f;
    float peakTorqueRPM = 3500f;
    public int cylinderCount = 6;
    public bool isElectric;
    bool isValid = true;
    AudioModule audio = new();

    public VehicleEngine(string? name) => this.name = Unique(name);

    /// <summary>Creates a copy with a unique name.</summary>
    public VehicleEngine(VehicleEngine engine)
    {
        name = Unique(engine.name);
        type = engine.type;
        fuelType = engine.fuelType;
        isElectric = engine.isElectric;
        mass = engine.mass;
        cylinderCount = engine.cylinderCount;
        minimumRPM = engine.minimumRPM;
        redlineRPM = engine.redlineRPM;
        overRevRPM = engine.overRevRPM;
        maximumRPM = engine.maximumRPM;
        power = engine.power;
        torque = engine.torque;
        peakPowerRPM = engine.PeakPowerRPM;
        peakTorqueRPM = engine.PeakTorqueRPM;
        isValid = engine.IsValid;
        audio = new(engine.audio);
    }

    public string Name
    {
        get => name;
        set => name = Unique(value);
    }

    public EngineType Type
    {
        get => type;
        set
        {
            type = value;
            isElectric = value == EngineType.Electric;
            if (value == EngineType.Rotary)
                fuelType = EngineFuelType.Gas;
            if (isElectric)
                MinimumRPM = 0f;
            else if (minimumRPM < 1f)
                MinimumRPM = 1000f;
            RefreshValidity();
        }
    }

    public EngineFuelType FuelType
    {
        get => fuelType;
        set
        {
            fuelType = type == EngineType.Rotary ? EngineFuelType.Gas : value;
            RefreshValidity();
        }
    }

    public bool IsElectric => isElectric;
    public int CylinderCount
    {
        get => cylinderCount;
        set => cylinderCount = Math.Clamp(value, 1, 32);
    }
    public float Mass
    {
        get => mass;
        set => Set(ref mass, Utility.AtLeast(value, 10f));
    }
    public float MinimumRPM
    {
        get => minimumRPM;
        set => Set(ref minimumRPM, Utility.Limit(value, isElectric ? 0f : 1f, redlineRPM));
    }
    public float RedlineRPM
    {
        get => redlineRPM;
        set => Set(ref redlineRPM, Utility.Limit(value, minimumRPM, overRevRPM));
    }
    public float OverRevRPM
    {
        get => overRevRPM;
        set => Set(ref overRevRPM, Utility.Limit(value, redlineRPM, maximumRPM));
    }
    public float MaximumRPM
    {
        get => maximumRPM;
        set => Set(ref maximumRPM, Utility.AtLeast(value, overRevRPM));
    }
    public float Power
    {
        get => power;
        set => Set(ref power, Utility.AtLeast(value, 0f));
    }
    public float Torque
    {
        get => torque;
        set => Set(ref torque, Utility.AtLeast(value, 0f));
    }
    public AudioModule Audio
    {
        get => audio;
        set => audio = value;
    }

    /// <summary>If 0 is stored, the value is computed on first use.</summary>
    public float PeakPowerRPM
    {
        get => peakPowerRPM == 0f ? peakPowerRPM = MaxPowerAtRPM(power, torque) : peakPowerRPM;
        set => peakPowerRPM = Utility.Limit(value, minimumRPM, overRevRPM);
    }

    /// <summary>If 0 is stored, the value is computed on first use.</summary>
    public float PeakTorqueRPM
    {
        get => peakTorqueRPM == 0f ? peakTorqueRPM = MaxPowerAtRPM(power, torque) : peakTorqueRPM;
        set => peakTorqueRPM = Utility.Limit(value, minimumRPM, overRevRPM);
    }

    public bool IsValid => isValid || RefreshValidity();

    public static float MaxPowerAtRPM(float power, float torque) =>
        Utility.UnitMultiplier(Utility.Units.Torque, Utility.UnitType.Imperial) * torque * HorsepowerConstant / power;

    /// <summary>Horsepower = lb·ft × RPM / this constant.</summary>
    internal const float HorsepowerConstant = 5252f;

    string Unique(string? wanted) => PresetNames.MakeUnique(wanted, "New Engine", this, ToolkitSettings.Instance?.engines, e => e.name);

    void Set(ref float field, float value)
    {
        field = value;
        RefreshValidity();
    }

    bool RefreshValidity() =>
        isValid =
            (minimumRPM > 0f || minimumRPM == 0f && isElectric)
            && minimumRPM < redlineRPM
            && redlineRPM < overRevRPM
            && overRevRPM < maximumRPM
            && (type != EngineType.Rotary || fuelType == EngineFuelType.Gas);
}
