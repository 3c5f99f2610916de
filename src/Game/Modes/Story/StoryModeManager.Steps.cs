using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <remarks>How a mission advances through its steps, and how it ends.</remarks>
public sealed partial class StoryModeManager
{
    /// <summary>Linear damping that stops a car within a few seconds.</summary>
    const float BrakingDamping = 1.2f;

    /// <summary>
    /// Maximum time at the wheel, in seconds, so that a player who hides or drives in circles loses in the end. There is no limit on foot.
    /// </summary>
    const float MaxSeconds = 400f;

    /// <summary>Remaining time at the wheel, in seconds, at which the player is warned.</summary>
    const float WarningSeconds = 60f;

    /// <summary>Seconds of darkness at the end of the last mission.</summary>
    const float QuietSeconds = 3.6f;

    [Runtime]
    public MissionStep Step { get; private set; }

    /// <summary>Why the mission was lost, as shown to the player.</summary>
    [Runtime]
    public string Reason { get; private set; } = "";

    [Runtime]
    bool isCarAsked;

    /// <summary>When the player took the wheel, on the mission's clock.</summary>
    [Runtime]
    float wheelTakenAt = float.PositiveInfinity;

    /// <summary>Returns the time after the end of a mission, in seconds, during which no page may cover the screen.</summary>
    public static float QuietAfter(bool won) => won && IsAtWheelOnly ? QuietSeconds : 0f;

    public bool IsOver => Step is MissionStep.Won or MissionStep.Lost;

    static void Switch(IEnumerable<SceneObject> objects, bool on)
    {
        foreach (var one in objects)
            if (one)
                one.SetActive(on);
    }

    void HearSteps()
    {
        Hear(Events.GamePlay.PoliceOfficeEntered, () => Advance(MissionStep.Inside));
        Hear(Events.GamePlay.BankOfficeEntered, () => Advance(MissionStep.Inside));
        Hear(Events.UIGamePlay.Story1FriendsUnlocked, Free);
        Hear(Events.GamePlay.BaggTrigger, _ => Free());
        Hear(Events.UIGamePlay.Story1SpawnCar, _ => Advance(MissionStep.CarReady));
        Hear(Events.UIGamePlay.Story2SpawnCar, _ => Advance(MissionStep.CarReady));
        Hear(Events.UIGamePlay.Story3ChangeCamera, AskForCar);
        Hear(Events.UIGamePlay.StoryMissionCompleted, Stop);
    }

    /// <summary>Moves on to a step. Does nothing if the mission has already reached it, or is over.</summary>
    public void Advance(MissionStep step)
    {
        if (Step == MissionStep.None || IsOver || step <= Step)
            return;
        Log.Info($"Mission {tmpStoryIndex}: {step}");
        Step = step;
    }

    /// <summary>Announces the mission's goal.</summary>
    public void Introduce()
    {
        if (Design is { } mission)
            ShowBanner(mission.Goal);
        Events.UIGamePlay.Story1ChangeCamera.Call();
    }

    /// <summary>Shows a text on the banner at the top of the screen. The banner's enum counts the missions from 0.</summary>
    void ShowBanner(string text) => Events.UIGamePlay.ShowTopPopupPanel.Call((TopPopupPanel.TopPopupEnum)(tmpStoryIndex - 1), text);

    /// <summary>Called when the player gets control.</summary>
    public void Begin()
    {
        if (!IsAtWheelOnly)
            Advance(MissionStep.Approach);
        storyStarted = !IsOver;
        // The bank robbery has an event of its own for handing over the camera.
        if (Design is { Building: MissionBuilding.Bank })
            Events.UIGamePlay.Story2ChangeCamera.Call();
    }

    /// <summary>Called when the player has reached the goal in the building. Opens the roads and sends the car.</summary>
    void Free()
    {
        if (Step is MissionStep.None or >= MissionStep.Freed)
            return;
        Advance(MissionStep.Freed);
        ShowBanner(Goal);
        Switch(storyObjectPrefab.Alive()?.storyClass.roadBarriers ?? [], false);
        AskForCar();
    }

    /// <summary>Requests the player's car, but only once per mission. A second car would replace the first.</summary>
    void AskForCar()
    {
        if (isCarAsked || !IsStory)
            return;
        isCarAsked = true;
        Events.UIGamePlay.SpawnGPCar.Call(CarManager.Instance.Alive()?.GetCurrentStoryCarItemID() ?? "");
    }

    protected override void OnFrame()
    {
        if (!storyStarted)
            return;
        var before = currentStoryTime - wheelTakenAt;
        currentStoryTime += Time.Delta;
        var driven = currentStoryTime - wheelTakenAt;
        const float warnsAt = MaxSeconds - WarningSeconds;
        if (before < warnsAt && driven >= warnsAt)
            ShowBanner("Hurry! In a minute they'll seal off the whole city.");
        if (driven >= MaxSeconds)
            End(won: false, "The city was sealed off before you got out.");
        if (Step < MissionStep.Driving && OwnCar is { Enabled: true } car)
            TakeWheel(car);
    }

    /// <summary>The car that the player sits in.</summary>
    static Vehicle? OwnCar => ToolkitBehaviour.Manager.Alive()?.PlayerTarget.Alive();

    void TakeWheel(Vehicle car)
    {
        Advance(MissionStep.Driving);
        if (!IsAtWheelOnly)
            ShowBanner(Goal);
        wheelTakenAt = currentStoryTime;
        car.RunEngine();
        if (EscapeRoute.Instance)
            CoDriver.Add(car, EscapeRoute.Instance.path);
        if (storyObjectPrefab.Alive()?.storyClass.FinishOf(tmpStoryDiff).Alive() is { } finish)
            finish.SceneObject.SetActive(true);
        if (storyObjectPrefab.Alive()?.storyClass.PoliceTriggerOf(tmpStoryDiff).Alive() is { } police)
            police.SceneObject.SetActive(true);
    }

    /// <summary>Ends the mission. Only the first outcome counts.</summary>
    /// <param name="reason">Why the mission was lost, as shown to the player.</param>
    public void End(bool won, string reason = "")
    {
        if (Step == MissionStep.None || IsOver)
            return;
        Reason = reason;
        Events.UIGamePlay.StoryMissionCompleted.Call(won);
    }

    void Stop(bool won)
    {
        if (!IsStory || IsOver)
            return;
        Step = won ? MissionStep.Won : MissionStep.Lost;
        storyStarted = false;
        if (OwnCar is { } car)
            StopCar(car, BrakingDamping);
    }

    /// <summary>Saves what a win unlocks, and reports the outcome to analytics.</summary>
    public void SaveOutcome(bool won)
    {
        if (!won)
        {
            Events.Analytics.StoryDead.Call(tmpStoryIndex, tmpStoryDiff);
            return;
        }
        if (ResetManager.Instance.Alive() is { } reset)
        {
            reset.resetStory = false;
            reset.west = false;
            reset.rifle = false;
        }
        if (TitleDataManager.Instance.Alive() is { } career)
            foreach (var (opened, letter) in StoryLocks.OpenedBy(tmpStoryIndex, tmpStoryDiff, storyObjectPrefabArray.Length))
                career.SaveUnLockedStory(opened.ToString(), letter);
        Events.Analytics.StoryCompleted.Call(tmpStoryIndex, tmpStoryDiff);
    }

    /// <summary>Takes the driver's control away and lets the car roll to a stop.</summary>
    internal static void StopCar(Vehicle car, float damping)
    {
        if (!car.Enabled || car.Rigidbody is not { } body)
            return;
        car.Enabled = false;
        body.LinearDamping = damping;
    }
}
