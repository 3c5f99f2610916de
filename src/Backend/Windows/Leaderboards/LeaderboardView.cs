namespace Nimbo.UI;

/// <summary>Part of a leaderboard to show: from first place on, or around the player.</summary>
public enum LeaderboardView
{
    TOP = 0,
    AROUND = 1,
}
