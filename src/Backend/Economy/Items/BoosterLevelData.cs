namespace Nimbo;

/// <summary>What a booster multiplies by at one of its levels.</summary>
public sealed class BoosterLevelData : NimboUpgradeItemCustomData
{
    public int Factor;
}
