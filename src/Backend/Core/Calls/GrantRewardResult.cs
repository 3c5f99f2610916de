namespace Nimbo;

/// <summary>The contents of a granted reward. The player already owns them when the response arrives.</summary>
public sealed class GrantRewardResult
{
    /// <summary>The reward as configured.</summary>
    public RewardObject? OriginReward;

    public List<ItemInstance>? GrantedInstances;
    public Dictionary<string, uint>? GrantedCurrencies;
}
