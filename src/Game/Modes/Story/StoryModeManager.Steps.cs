using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <remarks>How a mission goes on: by what has happened, never by the clock.</remarks>
public sealed partial class StoryModeManager
{
    /// <summary>Stops a car within a few seconds.</summary>
    const float BrakingDamping = 1.2f;

    /// <summary>At the wheel: who hides or drives in circles is caught in the end, and told before. On foot he has all the time he wants.
    /// </summary>
    const float MostSeconds = 400f,
        WarningSeconds = 60f;

    /// <summary>The last run ends in the dark.</summary>
    const float QuietSeconds = 3.6f;

    [Runtime]
    public MissionStep Step { get; private set; }

    /// <summary>Why it was lost, in words for the player.</summary>
    [Runtime]
    public string Reason { get; private set; } = "";

    [Runtime]
    bool isCarAsked;

    /// <summary>On the mission's clock.</summary>
    [Runtime]
    float wheelTakenAt = float.PositiveInfinity;

    /// <summary>Seconds after the end in which no page covers the picture yet.</summary>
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

    /// <summary>Does nothing when the mission is there already, or over.</summary>
    public void Advance(MissionStep step)
    {
        if (Step == MissionStep.None || IsOver || step <= Step)
            return;
        Log.Info($"Mission {tmpStoryIndex}: {step}");
        Step = step;
    }

    /// <summary>Says what the mission is about.</summary>
    public void Introduce()
    {
        if (Design is { } mission)
            Tell(mission.Goal);
        Events.UIGamePlay.Story1ChangeCamera.Call();
    }

    /// <summary>On the banner at the top, which knows the missions from 0 on.</summary>
    void Tell(string text) => Events.UIGamePlay.ShowTopPopupPanel.Call((TopPopupPanel.TopPopupEnum)(tmpStoryIndex - 1), text);

    /// <summary>The player has control from now on.</summary>
    public void Begin()
    {
        if (!IsAtWheelOnly)
            Advance(MissionStep.Approach);
        storyStarted = !IsOver;
        // Who robs a bank is told by an event of its own that the camera is his.
        if (Design is { Building: MissionBuilding.Bank })
            Events.UIGamePlay.Story2ChangeCamera.Call();
    }

    /// <summary>He has what he came for: the roads are open, and his car comes.</summary>
    void Free()
    {
        if (Step == MissionStep.None || IsOver)
            return;
        Advance(MissionStep.Freed);
        Switch(storyObjectPrefab.Alive()?.storyClass.roadBarriers ?? [], false);
        AskForCar();
    }

    /// <summary>Once a mission: another car would take the place of the first.</summary>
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
        const float warnsAt = MostSeconds - WarningSeconds;
        if (before < warnsAt && driven >= warnsAt)
            Tell("Hurry! In a minute the whole city is closed off.");
        if (driven >= MostSeconds)
            End(won: false, "The city was closed off before you were out.");
        if (Step < MissionStep.Driving && OwnCar is { Enabled: true } car)
            TakeWheel(car);
    }

    /// <summary>The car that the player sits in.</summary>
    static Vehicle? OwnCar => ToolkitBehaviour.Manager.Alive()?.PlayerTarget.Alive();

    void TakeWheel(Vehicle car)
    {
        Advance(MissionStep.Driving);
        wheelTakenAt = currentStoryTime;
        car.RunEngine();
        if (EscapeWay.Instance)
            CoDriver.Seat(car, EscapeWay.Instance.path);
        if (storyObjectPrefab.Alive()?.storyClass.FinishOf(tmpStoryDiff).Alive() is { } finish)
            finish.SceneObject.SetActive(true);
        if (storyObjectPrefab.Alive()?.storyClass.PoliceTriggerOf(tmpStoryDiff).Alive() is { } police)
            police.SceneObject.SetActive(true);
    }

    /// <summary>The first outcome stands.</summary>
    /// <param name="reason">Why it was lost, as the player reads it.</param>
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
        (Step, storyStarted) = (won ? MissionStep.Won : MissionStep.Lost, false);
        if (OwnCar is { } car)
            StopCar(car, BrakingDamping);
    }

    /// <summary>What it opens, and what is counted of it.</summary>
    public void NoteEnd(bool won)
    {
        if (!won)
        {
            Events.Analytics.StoryDead.Call(tmpStoryIndex, tmpStoryDiff);
            return;
        }
        if (ResetManager.Instance.Alive() is { } reset)
            (reset.resetStory, reset.west, reset.rifle) = (false, false, false);
        if (TitleDataManager.Instance.Alive() is { } career)
            foreach (var (opened, letter) in StoryLocks.OpenedBy(tmpStoryIndex, tmpStoryDiff, storyObjectPrefabArray.Length))
                career.SaveUnLockedStory(opened.ToString(), letter);
        Events.Analytics.StoryCompleted.Call(tmpStoryIndex, tmpStoryDiff);
    }

    /// <summary>Nobody drives it any more; it rolls out.</summary>
    internal static void StopCar(Vehicle car, float damping)
    {
        if (!car.Enabled || car.Rigidbody is not { } body)
            return;
        car.Enabled = false;
        body.LinearDamping = damping;
    }
}
