namespace ZarnStudios;

/// <summary>Describes a car: what it is, how it performs, and its progress in a race.</summary>
public sealed partial class CarProperties : Component
{
    public CarData _carData = new();
    public UpgradeManager.CarUpgradeData _carUpgradeData = new();
    public CustomizationManager.CarCustomizationData[] _carCustomizationDatas = [];

    /// <summary>Stats that were calculated last, including all upgrades.</summary>
    [Runtime]
    public CarUpgradedData? _currentUpgradedCarData;

    /// <summary>Garage index of the car.</summary>
    public int currentCarID;

    /// <summary>The car's own copy of its body paint, so that other cars of the same model keep theirs.</summary>
    public Material? bodyMaterial;

    public Material? bodyNOTAOMaterial;
    public Material? rimColor;
    public Sprite? carLogo;
    public SceneObject? nitroBlueGO;
    public SceneObject? nitroRedGO;

    public CarData GetCarData() => _carData;

    public CarUpgradedData GetUpgradedCarData() =>
        _currentUpgradedCarData = new()
        {
            currentNitro = _carData.baseNitro * _carUpgradeData.nitroMP,
            currentPower = _carData.basePower * _carUpgradeData.powerMP,
            currentAcce = _carData.baseAcce * _carUpgradeData.acceMP,
            currentHandling = _carData.baseHandling * _carUpgradeData.handlingMP,
        };

    public CarUpgradedData GetUpgradedOtherCarData(int nitro, int power, int handling, int acce) =>
        _currentUpgradedCarData = new()
        {
            currentNitro = nitro,
            currentPower = power,
            currentAcce = acce,
            currentHandling = handling,
        };
}
