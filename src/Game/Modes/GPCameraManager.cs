using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// Selects the camera that draws the game world: the one that follows the player's car, the one for walking, or the one for the map. During
/// the camera shots before a race, the car's camera is off.
/// </summary>
public sealed partial class GPCameraManager : Component
{
    public static GPCameraManager? Instance;

    /// <summary>Shows the world while the player isn't driving.</summary>
    [Authored]
    public Camera gpMainCamera = null!;

    /// <summary>Parent of the camera that draws the world while the player drives.</summary>
    [Authored]
    public VehicleFollower raceVehicleFollower = null!;

    [Authored]
    public Camera minimapCamera = null!;

    /// <summary>Shows the minimap over the whole screen.</summary>
    [Authored]
    public Camera mapCamera = null!;

    Camera? FollowerCamera => raceVehicleFollower.Alive()?.GetComponentInChildren<Camera>(includeInactive: true);

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.RaceCameraInitialize, () => ShowDrive(true));
        Hear(Events.UIGamePlay.ParkCameraInitialize, () => ShowDrive(true));
        Hear(Events.UIGamePlay.RaceCountDownStarted, () => ShowDrive(false));
        Hear(Events.UIGamePlay.RaceCountDownCompleted, RaceCountDownCompleted);
        Hear(Events.Common.GameReset, GameReset);
        Hear(Events.Common.LoadGarage, () => ShowDrive(true));
        HearMap();
        HearStory();
    }

    /// <summary>Switches only the camera component, because its object also has the audio listener.</summary>
    void ShowDrive(bool on)
    {
        if (FollowerCamera is { } camera)
            camera.Enabled = on;
    }

    void RaceCountDownCompleted()
    {
        Log.Detail("RaceCountDownCompleted");
        gpMainCamera.Enabled = false;
        ShowDrive(true);
    }

    /// <summary>Hides the world while it's being taken down.</summary>
    void GameReset()
    {
        gpMainCamera.LayerMask = 0;
        if (FollowerCamera is { } camera)
            camera.LayerMask = 0;
        HideMap();
        minimapCamera.SceneObject.SetActive(false);
    }
}
