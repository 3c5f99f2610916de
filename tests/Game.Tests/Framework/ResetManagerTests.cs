namespace GameTests.Framework;

public sealed class ResetManagerTests
{
    [Fact]
    public void Pending_modes_are_entered_again_in_order()
    {
        using var play = new FrameworkGame();
        StoryModeManager.Instance = FrameworkGame.Add<StoryModeManager>(s => (s.tmpStoryIndex, s.tmpStoryDiff) = (2, 1));
        RaceModeManager.Instance = FrameworkGame.Add<RaceModeManager>();
        ParkModeManager.Instance = FrameworkGame.Add<ParkModeManager>();
        var manager = FrameworkGame.Add<ResetManager>();
        var entered = new List<string>();
        Action<int> story = i => entered.Add($"story {i} at {StoryModeManager.Instance.tmpStoryDiff}");
        Action<int> race = i => entered.Add($"race {i} as {RaceModeManager.Instance.raceIndex}");
        Action park = () => entered.Add($"park {ParkModeManager.Instance.parkIndex}");
        Events.UILobby.CareerStoryEnter += story;
        Events.UILobby.CareerStoryRacingEnter += race;
        Events.UILobby.CareerStoryParkingEnter += park;
        try
        {
            Events.UIGamePlay.StoryMissionCompleted.Call(false);
            StoryModeManager.Instance.tmpStoryDiff = 0;
            Events.ADS.WatchedAd.Call(ADSManager.ADType.west);
            manager.resetRace = true;
            manager.raceIndex = 5;
            manager.raceLevel = 6;
            manager.resetPark = true;
            manager.nextPark = true;
            manager.parkIndex = 7;

            Events.Common.FirstHidePanel.Call();
            Assert.Equal(["story 2 at 1", "race 5 as 6", "park 7", "park 8"], entered);
            entered.Clear();
            Events.Common.FirstHidePanel.Call();
            Assert.Equal(["story 2 at 1", "park 7"], entered);
        }
        finally
        {
            Events.UILobby.CareerStoryEnter -= story;
            Events.UILobby.CareerStoryRacingEnter -= race;
            Events.UILobby.CareerStoryParkingEnter -= park;
        }
    }
}
