namespace Nimbo.UI;

public enum LeaderboardTabType
{
    PLAYERS = 0,
    CLANS = 1,
    FRIENDS = 2,
}
