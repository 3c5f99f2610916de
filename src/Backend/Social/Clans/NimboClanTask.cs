namespace Nimbo;

/// <summary>A task of the whole clan, with a reward for the clan and one for each member.</summary>
public sealed class NimboClanTask : NimboTask
{
    public int Weight = 1;

    /// <summary>Reward for each clan member. Only set for a task without tiers.</summary>
    public RewardObject? ProfileReward;

    public ClanEventContainer? ClanEvents;

    public ClanEventContainer? GetClanEvents() => Type == TaskType.TIERED ? CurrentTier?.ClanEvents : ClanEvents;

    public RewardObject? GetNotRewardedObjectForProfile()
    {
        if (Type == TaskType.TIERED)
            return MergeOpenTiers(tier => tier.AdditionalReward);
        return Rewarded ? null : ProfileReward;
    }
}
