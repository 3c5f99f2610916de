namespace Nimbo;

/// <summary>A booster's multiplier at one of its levels.</summary>
public sealed class BoosterLevelData : NimboUpgradeItemCustomData
{
    public int Factor;
}
