namespace ZarnStudios;

/// <summary>The rules by which the parts of a car rise from level to level.</summary>
public sealed partial class UpgradeManager
{
    /// <summary>What the levels of a car's parts make of its figures.</summary>
    public sealed class CarUpgradeData
    {
        public float nitroMP = 1f, powerMP = 1f, handlingMP = 1f, acceMP = 1f, ppMP = 1f, sellPriceMP = 1f;
        public int upgradePrice, instantPrice;
    }
}
