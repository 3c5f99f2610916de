namespace Nimbo;

/// <summary>Progress of a player or a clan in one task.</summary>
public sealed class BaseTaskState
{
    public bool IsComplete;
    public int CurrentStep;
    public bool Rewarded;
    public bool IsAvailable;

    /// <summary>Index of the current tier. All tiers before it are complete.</summary>
    public int TierIndex;

    /// <summary>Indexes of the tiers whose rewards have been granted.</summary>
    public List<int>? GrantedRewards;

    public void MarkRewardsAsGranted()
    {
        if (TierIndex == 0)
            return;
        GrantedRewards = [.. Enumerable.Range(0, IsComplete ? TierIndex + 1 : TierIndex)];
    }
}
