namespace Nimbo;

/// <summary>The contents of a reward that the service has already granted.</summary>
public sealed class GrantRewardResult
{
    /// <summary>The reward as configured.</summary>
    public RewardObject? OriginReward;

    public List<ItemInstance>? GrantedInstances;
    public Dictionary<string, uint>? GrantedCurrencies;
}
