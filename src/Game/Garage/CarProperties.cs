namespace ZarnStudios;

/// <summary>What a car object is, how it performs and where it stands in a race. Every car of the game carries one.</summary>
public sealed partial class CarProperties : Component
{
    public CarData _carData = new();
    public UpgradeManager.CarUpgradeData _carUpgradeData = new();
    public CustomizationManager.CarCustomizationData[] _carCustomizationDatas = [];

    /// <summary>What the last look at the upgraded figures gave.</summary>
    [Runtime]
    public CarUpgradedData? _currentUpgradedCarData;

    /// <summary>Its place among the player's cars.</summary>
    public int currentCarID;

    /// <summary>The paints; each car has copies of its own.</summary>
    public Material? bodyMaterial,
        bodyNOTAOMaterial,
        rimColor;
    public Sprite? carLogo;
    public SceneObject? nitroBlueGO,
        nitroRedGO;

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
