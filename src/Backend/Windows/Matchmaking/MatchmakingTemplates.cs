namespace Nimbo.UI;

public static class MatchmakingTemplates
{
    public static MatchmakingPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            MatchmakingWindow = scenes.MakeWindowTemplate("Matchmaking window", MatchmakingWindow.Build),
            MatchmakingQueue = scenes.MakeWindowTemplate("Queue", MatchmakingQueue.Build),
            WaitOpponentWindow = scenes.MakeWindowTemplate("Waiting for opponents", WaitOpponent.Build),
            DuelPreview = scenes.MakeWindowTemplate("Duel", DuelPreview.Build),
            SinglePreview = scenes.MakeWindowTemplate("Opponents", SinglePreview.Build),
            TeamPreview = scenes.MakeWindowTemplate("Teams", TeamPreview.Build),
            SinglePlayer = scenes.MakeWindowTemplate("Opponent", MatchmakingPreviewPlayer.Build),
            TeamLayer = scenes.MakeWindowTemplate("Team", MatchmakingTeamLayer.Build),
        };
    }
}
