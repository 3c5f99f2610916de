namespace Rigwork.Base;

/// <summary>
/// A turbocharger or supercharger that cars choose from the settings. It fits the engines that it lists, or all if it lists none.
/// </summary>
public sealed partial class VehicleCharger : ToolkitComponent
{
    public enum ChargerType
    {
        Turbocharger,
        Supercharger,
    }

    public enum TurbochargerCount
    {
        Single = 1,
        Twin = 2,
        Quad = 4,
    }

    public enum Supercharger
    {
        Centrifugal,
        Roots,
        TwinScrew,
    }

    public string name;
    public bool isStock;
    public float massDifference;
    public float weightDistributionDifference;
    public ChargerType type;
    public TurbochargerCount turboCount = TurbochargerCount.Single;
    public Supercharger superchargerType = Supercharger.Roots;
    public float minimumBoost = 1.25f;
    public float maximumBoost = 0.75f;
    public float inertiaRPM = 2000f;
    public float chargerSize = 1f;

    public VehicleCharger(string? name)
    {
        this.name = Unique(name);
        RefreshEngines();
    }

    /// <summary>Creates a copy with a unique name.</summary>
    public VehicleCharger(VehicleCharger charger)
    {
        name = Unique(charger.name);
        (isStock, massDifference, weightDistributionDifference) = (
            charger.isStock,
            charger.massDifference,
            charger.WeightDistributionDifference
        );
        type = charger.type;
        turboCount = charger.turboCount;
        superchargerType = charger.superchargerType;
        minimumBoost = charger.minimumBoost;
        maximumBoost = charger.maximumBoost;
        inertiaRPM = charger.inertiaRPM;
        chargerSize = charger.chargerSize;
        Audio = charger.Audio;
        compatibleEngineIndexes = [.. charger.compatibleEngineIndexes];
        compatibleEngines = [.. charger.compatibleEngines];
        RefreshEngines();
    }

    public string Name
    {
        get => name;
        set => Set(ref name, Unique(value));
    }

    /// <summary>Whether the charger is factory-fitted. Its effects are then already part of the engine's own figures.</summary>
    public bool IsStock
    {
        get => isStock;
        set => Set(ref isStock, value);
    }

    /// <summary>Mass that the charger adds to the engine, in kg.</summary>
    public float MassDifference
    {
        get => massDifference;
        set => massDifference = compatibleEngineIndexes.Length == 0 ? Utility.Limit(value, -MinimumEnginesMass, MaximumEnginesMass) : value;
    }

    /// <summary>Added to the car's own weight distribution, −1 to 1.</summary>
    public float WeightDistributionDifference
    {
        get => isStock ? 0f : weightDistributionDifference;
        set
        {
            if (!isStock)
                weightDistributionDifference = Utility.Limit(value, -1f, 1f);
        }
    }

    public ChargerType Type
    {
        get => type;
        set => Set(ref type, value);
    }
    public TurbochargerCount TurboCount
    {
        get => turboCount;
        set =>
            Set(
                ref turboCount,
                value switch
                {
                    <= TurbochargerCount.Single => TurbochargerCount.Single,
                    TurbochargerCount.Twin => value,
                    _ => TurbochargerCount.Quad,
                }
            );
    }
    public Supercharger SuperchargerType
    {
        get => superchargerType;
        set => Set(ref superchargerType, value);
    }

    /// <summary>Boost multiplier at the engine's minimum speed.</summary>
    public float MinimumBoost
    {
        get => minimumBoost;
        set => Set(ref minimumBoost, Utility.Limit(value, 0f, 2f));
    }

    /// <summary>Boost multiplier at <see cref="InertiaRPM"/> and above.</summary>
    public float MaximumBoost
    {
        get => maximumBoost;
        set => Set(ref maximumBoost, Utility.Limit(value, 1f, 3f));
    }

    public float InertiaRPM
    {
        get => inertiaRPM;
        set => Set(ref inertiaRPM, value);
    }

    /// <summary>The larger the charger, the slower it spools up.</summary>
    public float ChargerSize
    {
        get => chargerSize;
        set => Set(ref chargerSize, Utility.Limit(value, 0f, 5f));
    }

    public AudioModule Audio { get; set; }

    public struct AudioModule
    {
        public AudioClip? idleClip;
        public AudioClip? activeClip;
        public AudioClip? fuelBlowoutClip;
        public AudioClip? gearBlowoutClip;
        public AudioClip? revBlowoutClip;
    }

    string Unique(string? wanted) => PresetNames.MakeUnique(wanted, "New Charger", this, ToolkitSettings.Instance?.Chargers, c => c.name);

    void Set<T>(ref T field, T value)
    {
        field = value;
        RefreshValidity();
    }
}
