namespace Rigwork.UI;

/// <summary>Speed meters and on-screen driving controls; there is one per scene. The HUD in use provides both.</summary>
public sealed partial class VehicleUIController : ToolkitBehaviour
{
    /// <summary>Preference for the player's choice of steering: 0 for arrows, 1 for a steering wheel.</summary>
    const string SteeringPreference = "STEERING";

    /// <summary>Index of the steering wheel layout among the presets.</summary>
    public const int WheelPreset = 1;

    /// <summary>Index of the arrows layout among the presets.</summary>
    public const int ArrowsPreset = 2;

    [Runtime]
    SpeedMeter[] speedMeters = [];

    [Runtime]
    int activeSpeedMeter;

    public static VehicleUIController? Instance { get; internal set; }

    public Vehicle? VehicleInstance => Manager.Alive()?.PlayerVehicle.Alive();

    public SpeedMeter[] SpeedMeters
    {
        get => speedMeters;
        set => speedMeters = value ?? [];
    }

    public int ActiveSpeedMeter
    {
        get => Math.Clamp(activeSpeedMeter, 0, Math.Max(speedMeters.Length - 1, 0));
        set
        {
            if (speedMeters.Length > 0)
                activeSpeedMeter = Math.Clamp(value, 0, speedMeters.Length - 1);
        }
    }

    public static VehicleUIController? GetOrCreateInstance() =>
        GetOrCreateGameController() is { } controller ? Instance = controller.GetOrAddComponent<VehicleUIController>() : null;

    protected override void OnEnabled()
    {
        if (!Awaken)
            Restart();
    }

    protected override void OnDisabled()
    {
        if (Instance == this)
            Instance = null;
        Awaken = false;
    }

    /// <summary>Also call this after the player has switched between the steering wheel and the arrows.</summary>
    public void Restart()
    {
        Awaken = false;
        ChoosePreset();
        foreach (var meter in speedMeters)
            meter.Initialize();
        if (HasInternalErrors || !IsSetupDone || Instance && Instance != this)
            return;
        Instance = this;
        if (!VehicleManager.Instance)
            VehicleManager.GetOrCreateInstance();
        Awaken = true;
    }

    void ChoosePreset()
    {
        var steering = Game.Current.Preferences.GetInt(SteeringPreference);
        Log.Detail("STEERING : " + steering);
        if (steering is >= 0 and <= 2)
            ActiveMobilePreset = steering == 0 ? ArrowsPreset : WheelPreset;
    }

    protected override void OnLateFrame()
    {
        if (!Awaken)
            return;
        if (VehicleInstance is { Engine: not null } car)
            for (var i = 0; i < speedMeters.Length; i++)
                speedMeters[i].Refresh(car, i == ActiveSpeedMeter);
        var hasTouchControls = Settings.useMobileInputs && !Game.Current.Interface.HasOpenPage;
        for (var i = 0; i < mobilePresets.Length; i++)
            mobilePresets[i].Refresh(hasTouchControls && i == ActiveMobilePreset);
    }
}
