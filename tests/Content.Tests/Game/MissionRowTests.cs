namespace ContentTests;

/// <summary>Checks that a developer can add a mission with a single entry in the list.</summary>
public sealed class MissionRowTests
{
    [Fact]
    public void A_new_mission_needs_only_one_row()
    {
        var mission = AllMissions.List[2] with
        {
            Id = "Round the corner",
            Title = "ROUND THE CORNER",
            Pictures = "corner",
            Escape = [(14, 8), (14, 6)],
            Car = CityMap.Corner(14f, 7.85f),
            Finish = CityMap.Corner(14f, 7.2f),
            Ending = MissionEnding.Road,
        };
        using var game = new SignInGame();
        Assert.True(game.Until(() => game.IsGarageReady, 10f));
        var stories = StoryModeManager.Instance!;
        // Always the fourth one, whose card is in sight however many missions there are.
        stories.storyObjectPrefabArray = [.. stories.storyObjectPrefabArray.Take(3), StoryTemplate.Make(mission)];
        TitleDataManager.Instance!.SaveUnLockedStory("4", "e");

        foreach (var widget in (string[])["RACE", "CAREER", "NEXT", "STORY", "NEXT", "Story 4", "START"])
        {
            game.Seconds(0.5f); // The page fades in.
            Assert.True(game.Until(() => game.CanClick(widget), 5f), $"{widget} can't be pressed.");
            game.Click(widget);
        }
        ResetManager.Instance!.resetStory = true; // The player has just failed the mission, and retries it.
        Assert.True(game.Until(() => stories.Step == MissionStep.Driving, 60f), "Nobody drives.");
        Assert.True(game.Until(() => stories.storyStarted, 20f));
        game.Frames(2);
        Events.ADS.WatchedAd.Call(ADSManager.ADType.rifle); // The ad ends only now.
        // Both flags must be reset. Otherwise, the next failure wouldn't offer an ad.
        Assert.Equal((false, false), (ResetManager.Instance.resetStory, ResetManager.Instance.rifle));
        game.Game.Input.Set(Key.W, true);
        Assert.True(game.Until(() => stories.IsOver, 30f), "The mission doesn't end.");
        game.Game.Input.Set(Key.W, false);
        Assert.Equal(MissionStep.Won, stories.Step);
        Assert.True(game.Until(() => game.CanClick("Leave after mission"), 30f), "The reward doesn't come.");
        foreach (var picture in (string[])["story-corner", "comic-corner-1", "comic-corner-5"])
            Assert.Contains(game.Lines, line => line.Contains($"no photograph \"{picture}\"", StringComparison.Ordinal));
    }
}
