namespace ZarnStudios;

/// <summary>The rules by which the parts of a car rise from level to level.</summary>
public partial class UpgradeManager : Component
{
    public static UpgradeManager? Instance;

    /// <summary>Raises the chosen part for gold, without waiting.</summary>
    public virtual void InstantUpgradeButtonClicked() { }

    /// <summary>What the levels of a car's parts make of its figures.</summary>
    public sealed class CarUpgradeData
    {
        public float nitroMP = 1f, powerMP = 1f, handlingMP = 1f, acceMP = 1f, ppMP = 1f, sellPriceMP = 1f;
        public int upgradePrice, instantPrice;
    }
}
