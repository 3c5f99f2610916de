namespace ZarnStudios;

/// <summary>Makes the gamepad vibrate with shots. Clicks and the engine have no haptic players, because they would vibrate all the time.</summary>
public sealed class HapticExample : Component
{
    [Authored]
    public HapticMainManager? _manager;

    [Runtime]
    object? _engine;

    [Runtime]
    HapticPlayer? _textureHapticPlayer;

    [Runtime]
    HapticPlayer? _smallCollisionHapticPlayer;

    [Runtime]
    HapticPlayer? _largeCollisionHapticPlayer;

    [Runtime]
    bool _hasTexture;

    [Runtime]
    float currentRpm;

    public bool HasTexture
    {
        get => _hasTexture;
        set
        {
            if (value != _hasTexture && _textureHapticPlayer is { } texture)
            {
                Log.Detail(value ? "Starting texture haptics." : "Stopping texture haptics.");
                if (value)
                    texture.Start();
                else
                    texture.Stop();
            }
            _hasTexture = value;
        }
    }

    protected override void OnEnabled()
    {
        Hear(Events.Common.ButtonClickedVibrate, ButtonClickedVibrate);
        Hear(Events.GamePlay.ShootShake, ShootShake);
        Hear(Events.GamePlay.CurrentRpm, CurrentRpm);
        Hear(Events.UIGamePlay.RaceFinished, RaceFinished);
        Hear(Events.UIGamePlay.StoryMissionCompleted, StoryMissionCompleted);
        Hear(Events.UIGamePlay.GetOutCarButtonClicked, GetOutCarButtonClicked);
        Hear(Events.UIGamePlay.DriveCarButtonClicked, DriveCarButtonClicked);
    }

    void SetupHapticPlayers()
    {
        _textureHapticPlayer = _smallCollisionHapticPlayer = null;
        _largeCollisionHapticPlayer = new GamepadPulse();
    }

    protected override void OnStart()
    {
        SetupHapticPlayers();
        if (_manager)
            _engine = _manager.HapticEngine;
        else
            Log.Error("Could not find the GameManager.");
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            _textureHapticPlayer?.Stop();
    }

    void ButtonClickedVibrate() => _smallCollisionHapticPlayer?.Start();

    void ShootShake() => _largeCollisionHapticPlayer?.Start();

    void CurrentRpm(int rpm) => currentRpm = rpm;

    void RaceFinished(string place, string time) => _textureHapticPlayer?.Stop();

    void StoryMissionCompleted(bool win) => _textureHapticPlayer?.Stop();

    void GetOutCarButtonClicked(SceneObject car) => _textureHapticPlayer?.Pause();

    void DriveCarButtonClicked(SceneObject car, SceneObject driver) { }
}
