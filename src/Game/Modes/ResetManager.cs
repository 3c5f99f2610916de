namespace ZarnStudios;

/// <summary>
/// Resets the game to a clean state: everything is destroyed, and the game starts up again. A mission that is noted here is entered again
/// once the lobby is ready.
/// </summary>
public sealed partial class ResetManager : Component
{
    const int StepMilliseconds = 500;

    public static ResetManager? Instance;

    // What to enter after the reset.
    public bool resetStory;
    public bool nextStory;
    public int storyIndex;
    public int storyLevel;
    public bool resetRace;
    public int raceIndex;
    public int raceLevel;
    public int parkIndex;

    /// <summary>Whether the player has watched an ad for armor.</summary>
    public bool west;

    /// <summary>Whether the player has watched an ad for a rifle.</summary>
    public bool rifle;

    public bool resetPark;
    public bool nextPark;

    [Runtime]
    bool isResetting;

    protected override void OnCreated() => PersistentManager.Claim(ref Instance, this);

    protected override void OnEnabled()
    {
        Hear(Events.Common.FirstHidePanel, ResetMissionOpen);
        Hear(Events.UIGamePlay.StoryMissionCompleted, StoryMissionCompleted);
        Hear(Events.ADS.WatchedAd, WatchedAd);
        Hear(Events.Common.LoadGarage, ForgetMissions);
    }

    /// <summary>Clears the advantages from ads, and the mission or parking stage to enter after a reset.</summary>
    public void ForgetMissions() => west = rifle = resetPark = nextPark = resetStory = false;

    /// <summary>Leaves a story mission.</summary>
    /// <param name="again">Whether to restart the mission, without the advantages from ads.</param>
    public void LeaveMission(bool again)
    {
        if (again)
        {
            west = false;
            rifle = false;
        }
        resetStory = again;
        Reset();
    }

    /// <summary>Resets the game. Does nothing if a reset is already running, because many buttons call this method.</summary>
    public async void Reset()
    {
        if (isResetting)
            return;
        isResetting = true;
        try
        {
            await Delay.Milliseconds(StepMilliseconds, this);
            Time.Scale = 1f;
            Cover(true);
            HideLoadedContent();
            Events.Common.GameReset.Call();
            await Delay.Milliseconds(StepMilliseconds, this);
            if (GamePlayManager.Instance)
                GamePlayManager.Instance.gameFinished = true;
            StopNetworking();
            Log.Detail("Active Tweens: " + Tween.PlayingCount);
            Tween.StopAll();
            Delay.CancelAll();
            StartRoutine(ShutDown());
        }
        catch
        {
            isResetting = false;
            Cover(false); // Don't leave the player stuck behind it.
            throw;
        }
    }

    static void Cover(bool on)
    {
        if (GamePlayUIManager.Instance is { IsDestroyed: false, fadeLoadingScreen: { IsDestroyed: false } fade })
            fade.SceneObject.SetActive(on);
    }

    void HideLoadedContent()
    {
        if (GP_Environment.Instance)
            StartRoutine(GP_Environment.Instance.HidePoliceOffice());
        if (ParkModeManager.Instance)
            StartRoutine(ParkModeManager.Instance.Hide());
        if (RaceModeManager.Instance)
            StartRoutine(RaceModeManager.Instance.Hide());
        if (ObjectLoadManager.Instance)
            StartRoutine(ObjectLoadManager.Instance.HideGP());
    }

    static void StopNetworking()
    {
        if (MatchNetworkManager.Instance)
            MatchNetworkManager.Instance.StopHost();
    }

    /// <summary>Notes the mission, won or lost, because the player may want to repeat it.</summary>
    void StoryMissionCompleted(bool win)
    {
        if (StoryModeManager.Instance.Alive() is { tmpStoryIndex: > 0 } stories)
        {
            storyIndex = stories.tmpStoryIndex;
            storyLevel = stories.tmpStoryDiff;
        }
    }

    void WatchedAd(ADSManager.ADType kind)
    {
        // If the ad ends after the mission has started, the mission already includes the advantage.
        if (StoryModeManager.Instance is { IsDestroyed: false, storyStarted: true })
            return;
        if (kind == ADSManager.ADType.rifle)
            rifle = resetStory = true;
        else if (kind == ADSManager.ADType.west)
            west = resetStory = true;
    }

    /// <summary>Enters the mission, race, or parking stage that was noted before the reset.</summary>
    public void ResetMissionOpen()
    {
        if (resetStory)
        {
            if (StoryModeManager.Instance)
                StoryModeManager.Instance.tmpStoryDiff = storyLevel;
            Events.UILobby.CareerStoryEnter.Call(storyIndex);
        }
        if (resetRace)
        {
            Log.Info("Reset Race");
            if (RaceModeManager.Instance)
                RaceModeManager.Instance.raceIndex = raceLevel;
            Events.UILobby.CareerStoryRacingEnter.Call(raceIndex);
            resetRace = false;
        }
        if (resetPark)
            EnterParking(parkIndex);
        if (nextPark)
        {
            EnterParking(parkIndex + 1);
            nextPark = false;
        }
    }

    static void EnterParking(int level)
    {
        if (ParkModeManager.Instance)
            ParkModeManager.Instance.parkIndex = level;
        Events.UILobby.CareerStoryParkingEnter.Call();
        if (TutorialPanel.Instance)
            TutorialPanel.Instance.SceneObject.SetActive(false);
    }
}
