namespace Nimbo;

/// <summary>One stretch of a task with tiers.</summary>
public sealed class TaskTier
{
    public int Index;
    public int StepsToComplete;
    public int CurrentSteps;
    public bool OverrideDescription;
    public string Description = "";
    public RewardObject? Reward;
    public ProfileEventContainer? Events;

    /// <summary>What each member of a clan gets for a clan's task.</summary>
    public RewardObject? AdditionalReward;
    public ClanEventContainer? ClanEvents;

    /// <summary>True when these points complete the tier.</summary>
    public bool AddPoints(int points, int currentSteps) => points + currentSteps >= StepsToComplete;
}
