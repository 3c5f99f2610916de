using Rigwork.Core;

namespace ZarnStudios;

public sealed partial class TutorialPanel
{
    const float LongestHintSeconds = 4f;

    /// <summary>How much of the count-down passes before the first hint: then one looks at the own car from behind.</summary>
    const int MillisecondsBeforeHints = 2900;

    /// <summary>Between two looks at how he drives, and between two hints on the road.</summary>
    const float SecondsBetweenLooks = 0.25f,
        SecondsBetweenHints = 3f;

    /// <summary>The race stands still for a hint.</summary>
    [Runtime]
    bool isHinting;

    /// <summary>Who leaves a race and begins another one at once still has the first one's lesson waiting.</summary>
    [Runtime]
    int lesson;

    /// <summary>What he hasn't been shown yet, nor found out by himself. Null for whoever had his first race in an earlier run.</summary>
    [Runtime]
    List<DrivingHint>? untaught;

    /// <summary>The one that is shown on the road.</summary>
    [Runtime]
    DrivingHint? shownOnRoad;

    [Runtime]
    float shownUntil,
        nextLook;
    readonly DriverNeeds needs = new();

    [Runtime]
    bool knowsCity;

    void RaceCountDownStarted()
    {
        var level = Level;
        Log.Detail("RaceCountDownCompleted tutlevel : " + level);
        // Others don't stand still with him: online it waits for his first career race.
        if (level == TutorialLevel.NewPlayer && GamePlayManager.Mode != GamePlayManager.GameModeEnum.onlineRace)
            StartGamePlayTutorial();
    }

    /// <summary>
    /// What nobody can start without. The race stands still meanwhile, in the last moment before it; all the rest comes on the
    /// road, when he needs it.
    /// </summary>
    public async void StartGamePlayTutorial()
    {
        untaught ??= [.. DrivingHint.All];
        var own = ++lesson;
        isHinting = true;
        await Delay.Milliseconds(MillisecondsBeforeHints, this);
        if (!GoesOn())
            return;
        var display = GamePlayUIManager.Instance.Alive()?.carDrivePanel;
        if (display)
            display.Show();
        ShowCount(false);
        foreach (var one in untaught.FindAll(static one => one.IsNeeded is null))
        {
            Time.Scale = 0f;
            Ask(one, isOnRoad: false);
            await Delay.Until(() => !hint.IsOpen || !GoesOn() || one.IsFollowed, LongestHintSeconds, this);
            if (!GoesOn())
                return;
            untaught.Remove(one);
        }
        EndDrivingHints();
        if (display)
            display.Hide(); // It comes back with the start.

        bool GoesOn() => isHinting && own == lesson;
    }

    void Ask(DrivingHint one, bool isOnRoad)
    {
        currentStep = one.Step;
        if (isOnRoad)
            hint.Open(one.Title, one.Text, target: one.Target, isOnRoad: true);
        else
            Ask(one.Title, one.Text, "OK", one.Target, static () => { });
        hint.ShowKeys(one.Keys, one.Control);
        Events.Analytics.ShowedTutorial.Call(one.Step);
    }

    // ---- On the road ----

    static bool IsInCity => GamePlayManager.Mode == GamePlayManager.GameModeEnum.openworld;

    static Vehicle? Driven =>
        (
            IsInCity
            || GamePlayManager.Mode == GamePlayManager.GameModeEnum.race
                && RaceModeManager.Instance is { IsDestroyed: false, HasPlayerFinished: false }
        )
        && CarDrivePanel.Instance
            is {
                IsDestroyed: false,
                SceneObject.ActiveInHierarchy: true,
                CurrentCar: { IsDestroyed: false, raceCountDownCompleted: true } car
            }
            ? car
            : null;

    /// <summary>One hint at a time, and the car drives on; whoever does it by himself needs none.</summary>
    void TeachOnRoad()
    {
        if (isHinting)
            return;
        var car = Driven;
        if (shownOnRoad is { } shown)
        {
            if (car && !shown.IsFollowed && (Time.Now < shownUntil || StillStands(car, shown)))
                return;
            if (car)
                untaught?.Remove(shown);
            nextLook = Time.Now + SecondsBetweenHints;
            EndRoadHint();
            return;
        }
        if (!car)
            return;
        if (IsInCity)
            ShowCity();
        if (IsInCity || untaught is not { Count: > 0 })
            return;
        for (var i = untaught.Count - 1; i >= 0; i--)
            if (untaught[i].IsFollowed)
                untaught.RemoveAt(i);
        if (Time.Now < nextLook)
            return;
        nextLook = Time.Now + SecondsBetweenLooks;
        needs.Look(car, PathManager.Instance.Alive()?.AIPath, SecondsBetweenLooks);
        foreach (var one in untaught)
        {
            if (one.IsNeeded?.Invoke(needs) != true)
                continue;
            ShowOnRoad(one);
            return;
        }
    }

    void ShowOnRoad(DrivingHint one, float seconds = LongestHintSeconds)
    {
        (shownOnRoad, shownUntil) = (one, Time.Now + seconds);
        Ask(one, isOnRoad: true);
    }

    /// <summary>Who stands, at the start or before a wall, has nothing else to read.</summary>
    bool StillStands(Vehicle car, DrivingHint shown)
    {
        needs.Look(car, null, 0f);
        return needs.IsStanding && shown.IsNeeded?.Invoke(needs) == true;
    }

    void ShowCity()
    {
        const string seen = "city_seen";
        const float seconds = 7f;
        if (knowsCity || TargetUIIndicator.Instance is not { IsDestroyed: false, uiElement.SceneObject.ActiveInHierarchy: true })
            return;
        var preferences = Game.Current.Preferences;
        if (preferences.GetInt(seen) == 0)
            ShowOnRoad(DrivingHint.City, seconds);
        preferences.SetInt(seen, 1);
        knowsCity = true;
    }

    void EndRoadHint()
    {
        if (shownOnRoad is null)
            return;
        shownOnRoad = null;
        EndStep();
    }

    // ---- Time ----

    /// <summary>Also when the player leaves the race in the middle of a hint: the next one must run.</summary>
    void EndDrivingHints()
    {
        if (!isHinting)
            return;
        isHinting = false;
        if (hint)
            hint.Close();
        ShowCount(true);
        Time.Scale = 1f;
    }

    /// <summary>While time stands still, its number would hang before the car.</summary>
    static void ShowCount(bool isShown)
    {
        if (RaceModeManager.Instance.Alive()?.racePrefab.Alive()?.raceClass.countDownTxt.Alive() is { } count)
            count.Enabled = isShown;
    }

    /// <summary>Whoever wants a break has read enough; time goes on when he does.</summary>
    void PauseDrivingHints()
    {
        EndRoadHint();
        if (!isHinting)
            return;
        EndDrivingHints();
        Time.Scale = 0f;
    }
}
