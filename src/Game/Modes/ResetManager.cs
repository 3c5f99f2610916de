namespace ZarnStudios;

/// <summary>
/// The game's way back to a clean state: everything goes, the start-up runs anew, and the mission noted here is entered
/// again once the lobby is ready.
/// </summary>
public sealed partial class ResetManager : Component
{
    const int StepMilliseconds = 500;

    public static ResetManager? Instance;

    // What to enter again; others fill it in before they call Reset.
    public bool resetStory,
        nextStory;
    public int storyIndex,
        storyLevel;
    public bool resetRace;
    public int raceIndex,
        raceLevel;
    public int parkIndex;

    /// <summary>An advert was watched for the western mission, for the rifle.</summary>
    public bool west,
        rifle;
    public bool resetPark,
        nextPark;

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

    /// <summary>Nothing is entered again: the player goes home, or plays already.</summary>
    public void ForgetMissions() => west = rifle = resetPark = nextPark = resetStory = false;

    /// <summary>The way out of a story mission; again means that it is entered anew, without what an advert gave.</summary>
    public void LeaveMission(bool again)
    {
        if (again)
            (west, rifle) = (false, false);
        resetStory = again;
        Reset();
    }

    /// <summary>Does nothing while a reset runs: a dozen buttons call it.</summary>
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
            Cover(false); // The player must be able to go on.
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

    /// <summary>Won or lost: he may want the same mission again.</summary>
    void StoryMissionCompleted(bool win)
    {
        if (StoryModeManager.Instance.Alive() is { tmpStoryIndex: > 0 } stories)
            (storyIndex, storyLevel) = (stories.tmpStoryIndex, stories.tmpStoryDiff);
    }

    void WatchedAd(ADSManager.ADType kind)
    {
        // The advert runs on over the start of the mission, which has given him his help already.
        if (StoryModeManager.Instance is { IsDestroyed: false, storyStarted: true })
            return;
        if (kind == ADSManager.ADType.rifle)
            rifle = resetStory = true;
        else if (kind == ADSManager.ADType.west)
            west = resetStory = true;
    }

    /// <summary>Enters what is noted; several may be, one after the other.</summary>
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
