namespace Nimbo.UI;

/// <summary>The list from its first place on, or the part around the player.</summary>
public enum LeaderboardView
{
    TOP = 0,
    AROUND = 1,
}
