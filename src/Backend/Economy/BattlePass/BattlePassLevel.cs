namespace Nimbo;

public sealed class BattlePassLevel
{
    public RewardObject? DefaultReward;
    public RewardObject? PremiumReward;
    public RewardObject? BankReward;
    public bool IsExtraLevel;
}

/// <summary>A reward that the pass's bank pays out at the end of the season.</summary>
public sealed class BattlePassBankLevel
{
    /// <summary>Index of the level that adds the reward to the bank.</summary>
    public int TargetIndex;

    public RewardObject? Reward;
    public bool Reached;
    public bool Available;
}
