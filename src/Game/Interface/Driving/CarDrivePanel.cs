using Rigwork;
using Rigwork.Base;
using Rigwork.Core;
using Rigwork.UI;
using Utilities.Inputs;
using ZarnStudios.UIBase;
using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

/// <summary>What a driver sees: speed, his place, and whatever else his mode asks of him.</summary>
public sealed partial class CarDrivePanel : UIBasePanel
{
    /// <summary>Seconds between two looks at the race; real time, since the last metres run slowly.</summary>
    const float RefreshSeconds = 0.3f;

    const float GetOutKmh = 2f;

    /// <summary>Who wants out while the car still rolls gets out as soon as it stands, if that is within so many seconds.</summary>
    const float GetOutPatience = 2f;

    public static CarDrivePanel? Instance;

    /// <summary>All but the buttons that leave: dimmed while a result shows.</summary>
    [Authored]
    public CanvasGroup Everything = null!;

    [Runtime]
    internal VehicleUIController.SpeedMeter Meter = null!;

    [Authored]
    internal TouchControls Controls = null!;

    [Authored]
    public Button phoneButton = null!,
        cameraChangeButton = null!,
        restartButton = null!,
        getOutCarButton = null!;

    [Authored]
    public SceneObject racePanel = null!,
        nitroDriftArea = null!;

    [Authored]
    internal SceneObject buttons = null!;

    [Authored]
    public Minimap Map = null!;

    /// <summary>The car the player stands at.</summary>
    [Runtime]
    public SceneObject? tmpTarget;

    [Runtime]
    int cameraIndex;

    [Runtime]
    float timer;

    [Runtime]
    float wantsOutUntil;

    /// <summary>The key that brought the display back doesn't press its buttons, too.</summary>
    [Runtime]
    bool isFresh;

    [Runtime]
    bool isShowcase;

    [Runtime]
    bool isMeterAside;

    /// <summary>The car that the display speaks of.</summary>
    [Runtime]
    public Vehicle? CurrentCar { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
    }

    /// <summary>Where no page switcher shows it, and another button leads out.</summary>
    public void ShowAlone()
    {
        SceneObject.SetActive(true);
        phoneButton.SceneObject.SetActive(false);
    }

    protected override void OnEnabled()
    {
        Hear(phoneButton.OnClick, PhoneButtonClicked);
        Hear(getOutCarButton.OnClick, GetOutCarButtonClicked);
        Hear(cameraChangeButton.OnClick, CameraChangeButtonClicked);
        Hear(restartButton.OnClick, ResetCarOnButton);
        Hear(driftButton.OnClick, DriftButtonClicked);
        Hear(assistButton.OnClick, AssistButtonClicked);
        if (VehicleUIController.GetOrCreateInstance() is { } instruments)
        {
            (instruments.SpeedMeters, instruments.MobilePresets) = ([Meter], Controls.Presets);
            instruments.Restart();
        }
        Hear(Events.UIGamePlay.GameMapButtonClicked, () => ClearMap(true));
        Hear(Events.UIGamePlay.GameMapBackButtonClicked, () => ClearMap(false));
        ClearMap(false);
        CheckAssist();
        (isFresh, isShowcase, timer) = (true, false, RefreshSeconds);
        racePanel.SetActive(RaceModeManager.IsRace);
        parkPanel.SetActive(GamePlayManager.Mode == GameModeEnum.parking);
        storyPanel.SetActive(GamePlayManager.Mode == GameModeEnum.story);
        var isOnMap = RaceModeManager.IsRace || GamePlayManager.Mode is GameModeEnum.openworld or GameModeEnum.story;
        Map.SceneObject.SetActive(isOnMap && GamePlayManager.Instance); // He has the map's camera.
        var drifts = GamePlayManager.Mode is not (GameModeEnum.story or GameModeEnum.parking or GameModeEnum.onlineRoom);
        nitroDriftArea.SetActive(drifts);
        driftButton.SceneObject.SetActive(drifts);
        CheckCamera();
    }

    /// <summary>Who gets in again looks from behind.</summary>
    void CheckCamera()
    {
        if (cameraIndex > 0 && !(CurrentCar && CurrentCar.cameraArray[cameraIndex - 1].ActiveSelf))
            cameraIndex = 0;
    }

    /// <summary>The city's map fills the whole picture; a race's lies between the instruments.</summary>
    void ClearMap(bool isShown)
    {
        foreach (var part in (SceneObject[])[Meter.Group.SceneObject, nitroDriftArea, buttons])
            // The game may end while the map is open.
            if (part.Alive()?.GetComponent<CanvasGroup>() is { } group)
                (group.Opacity, group.BlocksPointer) = isShown && GP_Environment.Instance ? (0f, false) : (1f, true);
    }

    /// <summary>Nobody would end the nitro's sound behind a page.</summary>
    protected override void OnDisabled()
    {
        if (nitroDecreased)
            EndNitro(CurrentCar);
    }

    protected override void OnFrame()
    {
        ReadKeys();
        MakeWayForShowcase();
        PlaceMeter();
        ShowAssist();
        ShowWayOut();
        if (CurrentCar && nitroDriftArea.ActiveSelf)
        {
            StepNitro(CurrentCar);
            ScoreDrift(CurrentCar);
        }
        ShowParking();
        ShowChase();
        timer += Time.UnscaledDelta;
        if (timer < RefreshSeconds)
            return;
        timer = 0f;
        if (RaceModeManager.IsRace)
            ShowRace();
        else
            Follow(ToolkitBehaviour.Manager.Alive()?.PlayerVehicle);
    }

    /// <summary>Nothing stands before a car that the camera shows from all sides. It does so only where no clock runs.</summary>
    void MakeWayForShowcase()
    {
        const float fadeSeconds = 0.4f;
        if (ToolkitBehaviour.Follower is not { } follower)
            return;
        follower.showsCar = !RaceModeManager.IsRace && GamePlayManager.Mode is not (GameModeEnum.parking or GameModeEnum.story);
        var isShown = follower.Showcasing;
        if (isShown == isShowcase)
            return;
        isShowcase = isShown;
        _tween?.Stop();
        _tween = EnsureCanvasGroup().Fade(isShown ? 0f : 1f, fadeSeconds);
    }

    void Follow(Vehicle? car)
    {
        if (ReferenceEquals(car, CurrentCar))
            return;
        if (nitroDecreased)
            EndNitro(CurrentCar.Alive());
        if (isdrift && CurrentCar)
            SwitchDrift(CurrentCar, false); // The player may get into it again.
        CurrentCar = car;
        (isdrift, tmpraceCPIndex, cameraIndex) = (false, 0, 0);
        cameraChangeButton.SceneObject.SetActive(car.Alive()?.cameraArray.Length > 0);
        driftButtonActive.SceneObject.SetActive(false);
        if (car && GamePlayManager.Mode == GameModeEnum.parking)
            TellStart(car);
    }

    // ---- Buttons, and the keys that press them ----

    void ReadKeys()
    {
        if (isFresh || Game.Current.Interface.IsTyping)
        {
            isFresh = false;
            return;
        }
        if (Map.IsLeftByKey())
            return;
        if (IsDown(Key.Escape, GamepadControl.Start))
            phoneButton.Click();
        else if (RaceModeManager.IsRace && IsDown(Key.None, GamepadControl.DpadUp))
            Map.Whole.Click();
        else if (IsDown(Key.N, GamepadControl.None) || IsInputDown("NOS Boost"))
            nitroButton.Press();
        else if (IsDown(Key.X, GamepadControl.RightStickPress))
            driftButton.Click();
        else if (IsDown(Key.F, GamepadControl.DpadUp))
            wantsOutUntil = Time.Now + GetOutPatience;
        else if (IsInputDown("Change Camera"))
            cameraChangeButton.Click();
    }

    static bool IsInputDown(string name) => InputsManager.Started && InputsManager.InputDown(name);

    static bool IsDown(Key key, GamepadControl control)
    {
        var input = Game.Current.Input;
        return input[key].WentDown || input.GamepadInHand?[control].WentDown == true;
    }

    /// <summary>
    /// Nobody leaves between the line and his result, nor while a cover hides the place: the phone would stop the time in which it comes.
    /// </summary>
    void PhoneButtonClicked()
    {
        var isOver =
            RaceModeManager.Instance is { IsDestroyed: false, HasPlayerFinished: true }
            || GamePlayManager.Mode == GameModeEnum.parking && ParkModeManager.Instance is not { started: true };
        if (!isOver && Game.Current.Interface.CanReach(phoneButton.SceneObject))
            Events.UIGamePlay.PhoneButtonClicked.Call();
    }

    /// <summary>Only out of a car that stands, and where there is somewhere to go on foot.</summary>
    void ShowWayOut()
    {
        var isOpen =
            GamePlayManager.Mode is GameModeEnum.openworld or GameModeEnum.custom
            && CurrentCar
            && MathF.Abs(CurrentCar.Stats.currentSpeed) < GetOutKmh;
        if (getOutCarButton.SceneObject.ActiveSelf != isOpen)
            getOutCarButton.SceneObject.SetActive(isOpen);
        if (!isOpen || Time.Now > wantsOutUntil)
            return;
        wantsOutUntil = 0f;
        getOutCarButton.Click();
    }

    void GetOutCarButtonClicked()
    {
        if (CurrentCar)
            Events.UIGamePlay.GetOutCarButtonClicked.Call(CurrentCar.SceneObject);
    }

    void CameraChangeButtonClicked()
    {
        if (!CurrentCar)
            return;
        cameraIndex = (cameraIndex + 1) % (1 + CurrentCar.cameraArray.Length);
        if (ToolkitBehaviour.Manager)
            ToolkitBehaviour.Manager.ChangeCamera(cameraIndex);
    }

    /// <summary>By touch the corner belongs to the right thumb.</summary>
    void PlaceMeter()
    {
        var isInside = cameraIndex > 0 && CurrentCar && CurrentCar.cameraArray[cameraIndex - 1] == CurrentCar.interiorCamera;
        var isAside = (isInside || GamePlayManager.Mode == GameModeEnum.parking) && !ToolkitBehaviour.Settings.useMobileInputs;
        if (isAside != isMeterAside)
            Instrument.Place(Meter.Group, isMeterAside = isAside);
    }

    /// <summary>Swells for a moment: something has changed.</summary>
    static void Pulse(Component part)
    {
        const float seconds = 0.6f,
            more = 0.3f;
        Tween.Stop(part);
        Tween.Progress(seconds, share => part.Transform.LocalScale = new(1f + more * MathF.Sin(share * MathF.PI))).Unscaled().For(part);
    }
}
