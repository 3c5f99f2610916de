namespace Nimbo;

/// <summary>What a reward gave. It is already the player's when the answer arrives.</summary>
public sealed class GrantRewardResult
{
    /// <summary>The reward as configured.</summary>
    public RewardObject? OriginReward;
    public List<ItemInstance>? GrantedInstances;
    public Dictionary<string, uint>? GrantedCurrencies;
}
