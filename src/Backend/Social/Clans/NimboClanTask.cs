namespace Nimbo;

/// <summary>A goal of the whole clan: the clan gets the reward, and each member something, too.</summary>
public sealed class NimboClanTask : NimboTask
{
    public int Weight = 1;

    /// <summary>A member's part, of a task without tiers.</summary>
    public RewardObject? ProfileReward;
    public ClanEventContainer? ClanEvents;

    public ClanEventContainer? GetClanEvents() => Type == TaskType.TIERED ? CurrentTier?.ClanEvents : ClanEvents;

    public RewardObject? GetNotRewardedObjectForProfile() =>
        Type == TaskType.TIERED ? MergeOpenTiers(tier => tier.AdditionalReward)
        : Rewarded ? null
        : ProfileReward;
}
