namespace Nimbo.UI;

public static class LeaderboardTemplates
{
    public static LeaderboardPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            LeaderboardsWindow = scenes.MakeWindowTemplate("Leaderboards window", LeaderboardWindow.Build),
            LeaderboardUser = scenes.MakeWindowTemplate("Ranked player", LeaderboardUser.Build),
            LeaderboardClan = scenes.MakeWindowTemplate("Ranked clan", LeaderboardClan.Build),
        };
    }
}
