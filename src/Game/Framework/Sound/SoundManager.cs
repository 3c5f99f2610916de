namespace ZarnStudios;

/// <summary>
/// The sounds of the interface and of events. It listens to the hub; the panels never call it. Loads begin in silence.
/// </summary>
public sealed partial class SoundManager : Component
{
    const float SecondsToSoundAfterStart = 3f;

    /// <summary>Whatever becomes of the cover: nobody drives in silence.</summary>
    const float LongestSilence = 12f;

    /// <summary>From here on a source counts as placed in the world.</summary>
    const float LeastSpatialBlend = 0.01f;

    /// <summary>From the end of a mission or level to its music.</summary>
    const int ResultMilliseconds = 800;

    public static SoundManager? Instance;

    [Authored]
    public AudioSource doorClip = null!,
        cellDoorClip = null!,
        grenadeBombClip = null!;

    [Authored]
    public AudioSource menuAS = null!,
        buttonAS = null!,
        popupAS = null!;

    [Authored]
    public AudioSource finishAS = null!,
        finishPanelAS = null!,
        upgradeAS = null!,
        nitroAS = null!;

    /// <summary>Clicks also vibrate.</summary>
    public bool hapticActive;

    [Authored]
    public AudioSource checkPointAS = null!,
        raceStartAS = null!,
        racePanelOpenedAS = null!,
        raceFinishedmusicAS = null!,
        cardSoundAS = null!,
        rareAS = null!,
        coinAS = null!,
        tickAS = null!,
        engineTicksAS = null!;

    /// <summary>Goes up when the player leaves a result: what it still wanted to play is over.</summary>
    [Runtime]
    int resultsLeft;

    [Runtime]
    public List<AudioSource> all3DASList = [];

    protected override void OnCreated() => Instance = this;

    protected override void OnStart()
    {
        AudioListener.Volume = 0f;
        CallLater(nameof(StartSoundGP), SecondsToSoundAfterStart);
    }

    /// <summary>The next scene may have nobody who ends a silence.</summary>
    protected override void OnDestroyed()
    {
        if (Instance == this)
            AudioListener.Volume = 1f;
    }

    public void ButtonClick()
    {
        Vibrate();
        buttonAS.Play();
    }

    /// <summary>A mode's world starts. Its sound comes with its picture: <see cref="GamePlayUIManager.Uncover"/>.</summary>
    public void StartGame()
    {
        menuAS.Stop();
        AudioListener.Volume = 0f;
        UnMute3DSounds();
        CancelCalls(nameof(StartSoundGP));
        CallLater(nameof(StartSoundGP), LongestSilence);
    }

    /// <summary>A race stays silent until its countdown.</summary>
    public void StartSoundGP()
    {
        if (GamePlayManager.Mode != GamePlayManager.GameModeEnum.race)
            AudioListener.Volume = 1f;
    }

    public void Mute3DSounds() => SetMuted3DSounds(true);

    public void UnMute3DSounds() => SetMuted3DSounds(false);

    void SetMuted3DSounds(bool muted)
    {
        all3DASList.Clear();
        foreach (var source in SceneObject.FindAll<AudioSource>(includeInactive: true))
        {
            if (source.SpatialBlend <= LeastSpatialBlend)
                continue;
            source.IsMuted = muted;
            all3DASList.Add(source);
        }
    }

    public void DoorSound() => doorClip.Play();

    public void CellDoorSound() => cellDoorClip.Play();

    public void GrenadeBomb() => grenadeBombClip.Play();

    void Vibrate()
    {
        if (hapticActive)
            Events.Common.ButtonClickedVibrate.Call();
    }

    void EnterRace(int race)
    {
        AudioListener.Volume = 0f;
        ButtonClick();
    }

    async void RacePanelOpened()
    {
        var own = resultsLeft;
        await Delay.Milliseconds(200, this);
        if (own != resultsLeft)
            return;
        racePanelOpenedAS.Play();
        await Delay.Milliseconds(500, this);
        if (own == resultsLeft)
            raceFinishedmusicAS.Play();
    }

    void CardSound()
    {
        cardSoundAS.Pitch = 0.7f + 0.7f * Game.Random.NextSingle();
        cardSoundAS.Play();
    }

    void RaceCountDownStarted()
    {
        UnMute3DSounds();
        checkPointAS.IsMuted = false;
        AudioListener.Volume = 1f;
    }

    void RaceFinished(string place, string time)
    {
        Log.Detail("RaceFinished sound");
        Mute3DSounds();
    }

    /// <summary>The lorry's door has shut: after all the sirens only the player's engine is heard, as it cools down.</summary>
    void TruckMissionCompleted() => engineTicksAS.Play();

    async void StoryMissionCompleted(bool win)
    {
        var (own, quiet) = (resultsLeft, StoryModeManager.QuietAfter(win));
        if (quiet == 0f)
            Mute3DSounds();
        await Delay.Milliseconds(ResultMilliseconds + (int)(1000f * quiet), this);
        if (own != resultsLeft)
            return;
        if (quiet > 0f)
            Mute3DSounds();
        finishPanelAS.Play();
        raceFinishedmusicAS.Play();
    }

    void ShowTopPopupPanel(TopPopupPanel.TopPopupEnum kind, string text)
    {
        popupAS.Play();
        Vibrate();
    }

    void NosStarted()
    {
        if (!nitroAS.IsPlaying)
            nitroAS.Play();
    }

    void NosStopped() => nitroAS.Stop();

    void LoadGarage()
    {
        AudioListener.Volume = 1f; // Who turns back before a countdown is still in its silence.
        UnMute3DSounds();
        StopResultMusic();
        menuAS.Play();
    }

    void StopResultMusic()
    {
        resultsLeft++;
        raceFinishedmusicAS.Stop();
    }
}
