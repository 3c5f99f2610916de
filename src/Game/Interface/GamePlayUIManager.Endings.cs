namespace ZarnStudios;

public sealed partial class GamePlayUIManager
{
    const float ResultAfterSeconds = 0.5f;
    const float RewardAfterSeconds = 7f;
    const float ParkingEndSeconds = 5f;
    const float MissionFadeSeconds = 0.8f;

    /// <summary>Whether the end of the mission or parking stage has already been handled.</summary>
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
            gamePhonePanel.Hide(); // An online race goes on behind the phone.
        var race = RaceModeManager.Instance.Alive()?.racePrefab;
        await Delay.Milliseconds((int)(ResultAfterSeconds * 1000f), this);
        Time.Scale = 1f; // The finish ran in slow motion.
        if (!HasLeft())
            ShowRaceResult(place, time);
        await Delay.Until(() => HasLeft() || raceFinishedPanel.Alive()?.IsSeen == true, RewardAfterSeconds, this);
        if (carPanel)
            carPanel.Opacity = 1f;
        if (!HasLeft())
            ShowRaceAfterFinishedPanel();

        // By now, the player may be back in the garage, for example because the game server went away.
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

    /// <summary>Shows the reward, and the player's money, which counts up by that amount.</summary>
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

    /// <summary>Shows the reward that the calendar of the goals page has just given.</summary>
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

    /// <summary>Handles the end of a mission or of a parking stage. Both use the same overlay.</summary>
    void MissionCompleted(bool win)
    {
        if (onceParkFinish)
            return; // Only the first outcome counts.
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
        {
            reset.resetStory = false;
            reset.west = false;
            reset.rifle = false;
        }
        Events.Analytics.ParkCompleted.Call(parking.parkIndex, parking.parkDifficult, win);
        if (!win)
            return;
        var level = parking.parkPrefab;
        // Don't open the page if the player has already left the stage.
        CallAfter(ParkingEndSeconds, () =>
        {
            if (level && level == parking.parkPrefab)
                ShowReward();
        });
    }

    /// <summary>Shows the reward. In parking, its button leads on to the last page of the stage.</summary>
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
        // Don't open the page if the player has already left the mission or started it again.
        CallAfter(ParkingEndSeconds + StoryModeManager.QuietAfter(win), () =>
        {
            if (played && played == stories.storyObjectPrefab)
                ShowMissionEnd(win);
        });
        stories.SaveOutcome(win);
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
