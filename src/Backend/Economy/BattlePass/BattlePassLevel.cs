namespace Nimbo;

public sealed class BattlePassLevel
{
    public RewardObject? DefaultReward;
    public RewardObject? PremiumReward;
    public RewardObject? BankReward;
    public bool IsExtraLevel;
}

/// <summary>One step of the bank.</summary>
public sealed class BattlePassBankLevel
{
    /// <summary>The level that fills it.</summary>
    public int TargetIndex;
    public RewardObject? Reward;
    public bool Reached;
    public bool Available;
}
