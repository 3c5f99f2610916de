namespace Nimbo;

/// <summary>One tier of a tiered task, with its own goal and reward.</summary>
public sealed class TaskTier
{
    public int Index;
    public int StepsToComplete;
    public int CurrentSteps;
    public bool OverrideDescription;
    public string Description = "";
    public RewardObject? Reward;
    public ProfileEventContainer? Events;

    /// <summary>Reward for each clan member, if this is a clan's task.</summary>
    public RewardObject? AdditionalReward;

    public ClanEventContainer? ClanEvents;

    /// <summary>Returns true if these points would complete the tier. Doesn't store them.</summary>
    public bool AddPoints(int points, int currentSteps) => points + currentSteps >= StepsToComplete;
}
