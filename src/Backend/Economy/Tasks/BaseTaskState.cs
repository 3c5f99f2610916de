namespace Nimbo;

/// <summary>Where one player stands in one task.</summary>
public sealed class BaseTaskState
{
    public bool IsComplete;
    public int CurrentStep;
    public bool Rewarded;
    public bool IsAvailable;

    /// <summary>Tiers before it are reached.</summary>
    public int TierIndex;

    /// <summary>Index values of the tiers whose rewards were given.</summary>
    public List<int>? GrantedRewards;

    public void MarkRewardsAsGranted()
    {
        if (TierIndex == 0)
            return;
        GrantedRewards = [.. Enumerable.Range(0, IsComplete ? TierIndex + 1 : TierIndex)];
    }
}
