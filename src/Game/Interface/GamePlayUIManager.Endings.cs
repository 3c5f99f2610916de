namespace ZarnStudios;

public sealed partial class GamePlayUIManager
{
    const float ResultAfterSeconds = 0.5f,
        RewardAfterSeconds = 7f,
        ParkingEndSeconds = 5f,
        MissionFadeSeconds = 0.8f;

    /// <summary>The end of a parking level was handled; the panel that follows it clears this.</summary>
    [Runtime]
    public bool onceParkFinish;

    void HearEndings()
    {
        Hear(Events.UIGamePlay.RaceFinished, RaceFinished);
        Hear(Events.UIGamePlay.ShowGenericReward, () =>
        {
            if (genericRewardPanel)
                genericRewardPanel.Show();
        });
        Hear(Events.UIGamePlay.ShowGenericRewardInitRace, ShowRaceReward);
        Hear(Events.UIGamePlay.ShowRaceLB1, () => ShowLeaderBoard(isFirst: true));
        Hear(Events.UIGamePlay.ShowRaceLB2, () => ShowLeaderBoard(isFirst: false));
        Hear(Events.UIGamePlay.StoryMissionCompleted, MissionCompleted);
        Hear(Events.UILobby.GenericRewardContinueButtonClicked, HideReward);
    }

    async void RaceFinished(string place, string time)
    {
        if (carPanel)
            carPanel.Opacity = 0.01f;
        if (gamePhonePanel)
            gamePhonePanel.Hide(); // Among others the race goes on behind it.
        var race = RaceModeManager.Instance.Alive()?.racePrefab;
        await Delay.Milliseconds((int)(ResultAfterSeconds * 1000f), this);
        Time.Scale = 1f; // The finish ran slowly.
        if (!HasLeft())
            ShowRaceResult(place, time);
        await Delay.Until(() => HasLeft() || raceFinishedPanel.Alive()?.IsSeen == true, RewardAfterSeconds, this);
        if (carPanel)
            carPanel.Opacity = 1f;
        if (!HasLeft())
            ShowRaceAfterFinishedPanel();

        // The game server may go away: then he stands in his garage.
        bool HasLeft() => race is { IsDestroyed: true };
    }

    void ShowRaceResult(string place, string time)
    {
        if (raceFinishedPanel)
        {
            raceFinishedPanel.Show();
            raceFinishedPanel.Init(new(RaceModeManager.Instance.Alive()?.racePrefab.Alive()?.raceClass.raceNameSTR ?? "", place, time));
        }
        Events.Sound.RacePanelOpened.Call();
    }

    static void ShowRaceAfterFinishedPanel()
    {
        Events.UIGamePlay.ShowGenericReward.Call();
        Events.UIGamePlay.ShowGenericRewardInitRace.Call();
    }

    /// <summary>The player sees his money grow.</summary>
    void ShowRaceReward()
    {
        if (!genericRewardPanel)
            return;
        if (raceFinishedPanel)
            raceFinishedPanel.Hide();
        if (carDrivePanel)
            carDrivePanel.Hide();
        ShowMoney(true);
        genericRewardPanel.SceneObject.SetActive(true);
        genericRewardPanel.InitRace();
    }

    /// <summary>What the calendar of the goals page just gave.</summary>
    public void ShowRewardPanelCalendar()
    {
        if (!genericRewardPanel)
            return;
        genericRewardPanel.Show();
        genericRewardPanel.InitCalendar();
    }

    void HideReward()
    {
        if (!genericRewardPanel)
            return;
        genericRewardPanel.Hide();
        genericRewardPanel.HideParts();
    }

    void ShowLeaderBoard(bool isFirst)
    {
        HideAllGameUI();
        if (!raceLeaderBoardPanel)
            return;
        raceLeaderBoardPanel.Show();
        if (isFirst)
            raceLeaderBoardPanel.Init();
    }

    /// <summary>A parking level ends as a story mission does, under the same overlay.</summary>
    void MissionCompleted(bool win)
    {
        if (onceParkFinish)
            return; // The first outcome stands.
        onceParkFinish = true;
        var quiet = StoryModeManager.QuietAfter(win);
        if (storyMissionPanel)
        {
            storyMissionPanel.ShowWithFadeDelay(MissionFadeSeconds, 1f + quiet);
            storyMissionPanel.Init(win);
        }
        if (win)
            GamePlayManager.Instance.Alive()?.PayMission();
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.story)
            EndMission(win);
        if (GamePlayManager.Mode != GamePlayManager.GameModeEnum.parking || ParkModeManager.Instance.Alive() is not { } parking)
            return;
        if (ResetManager.Instance.Alive() is { } reset)
            (reset.resetStory, reset.west, reset.rifle) = (false, false, false);
        Events.Analytics.ParkCompleted.Call(parking.parkIndex, parking.parkDifficult, win);
        if (!win)
            return;
        var level = parking.parkPrefab;
        // Whoever has left meanwhile gets no page into his garage.
        After(ParkingEndSeconds, () =>
        {
            if (level && level == parking.parkPrefab)
                ShowReward();
        });
    }

    /// <summary>Its way on leads to the end page of a parking level.</summary>
    void ShowReward()
    {
        if (storyMissionPanel)
            storyMissionPanel.Hide();
        if (carDrivePanel)
            carDrivePanel.Hide();
        if (!genericRewardPanel)
            return;
        ShowMoney(true);
        genericRewardPanel.Show();
        genericRewardPanel.InitStory();
    }

    void EndMission(bool win)
    {
        HideAllGameUI();
        if (StoryModeManager.Instance.Alive() is not { } stories)
            return;
        var played = stories.storyObjectPrefab;
        // Whoever has left meanwhile, or plays again, gets no page over that.
        After(ParkingEndSeconds + StoryModeManager.QuietAfter(win), () =>
        {
            if (played && played == stories.storyObjectPrefab)
                ShowMissionEnd(win);
        });
        stories.NoteEnd(win);
    }

    void ShowMissionEnd(bool win)
    {
        if (win)
        {
            ShowReward();
            return;
        }
        if (storyMissionPanel)
            storyMissionPanel.Hide();
        if (!missionFailedLastPanel)
            return;
        missionFailedLastPanel.Init();
        missionFailedLastPanel.ShowWithFadeDelay(MissionFadeSeconds, MissionFadeSeconds);
    }
}
