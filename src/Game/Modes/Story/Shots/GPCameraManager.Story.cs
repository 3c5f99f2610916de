using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <remarks>Camera changes for the missions, at the start of a free drive, and behind the rewards.</remarks>
public sealed partial class GPCameraManager
{
    /// <summary>Tutorial level at which the player is shown the office before fighting in it.</summary>
    const int OfficeLesson = 1;

    const float OfficeSeconds = 12f;

    /// <summary>Time for which the player keeps their own camera after the mission has ended.</summary>
    const int EndMilliseconds = 1500;

    [Runtime]
    ClearShotController? endShots;

    /// <summary>High view of the city, shown while a free drive begins.</summary>
    [Runtime]
    public VirtualCamera? openWorldCMCam;

    void HearStory()
    {
        Hear(Events.UIGamePlay.Story1ChangeCamera, () => ShowShots(false));
        Hear(Events.UIGamePlay.Story2ChangeCamera, () => ShowShots(false));
        Hear(Events.UIGamePlay.Story3ChangeCamera, () => ShowShots(false));
        Hear(Events.UIGamePlay.OpenWorldStarted, OpenWorldStarted);
        Hear(Events.GamePlay.PoliceOfficeEntered, PoliceOfficeEntered);
        Hear(Events.GamePlay.PoliceOfficeCameraCompleted, () => ShowShots(false));
        Hear(Events.UIGamePlay.StoryMissionCompleted, ShowEnd);
        Hear(Events.Common.LoadGarage, RemoveEndShots);
        Hear(Events.Common.NextPark, RemoveEndShots);
    }

    void RemoveEndShots()
    {
        if (endShots)
            Destroy(endShots.SceneObject);
    }

    /// <summary>Switches between the best shot that the scene offers and the camera that follows the player.</summary>
    void ShowShots(bool on)
    {
        if (gpMainCamera.GetComponent<CameraDriver>() is { } driver)
            driver.Enabled = on;
        if (gpMainCamera.GetComponent<ThirdPersonCamera>() is { } walker)
            walker.Enabled = !on;
    }

    /// <summary>
    /// Switches to the player's own camera, except in missions. They show their own shots first, and report when those are over.
    /// </summary>
    void OpenWorldStarted()
    {
        if (GamePlayManager.Mode != GamePlayManager.GameModeEnum.story)
            ShowShots(false);
    }

    /// <summary>Shows the player the city at the start of a free drive.</summary>
    public void ShowCity(Vehicle car)
    {
        if (
            GamePlayManager.Mode != GamePlayManager.GameModeEnum.openworld
            || FollowerCamera is not { IsActiveAndEnabled: true } own
            || GP_Environment.Instance.Alive() is not { } city
            || GPSpawnManager.Instance.Alive()?.characterSpawnTransform is not [_, var start, ..]
        )
            return;
        openWorldCMCam = StartShot.Begin(city.Transform, start, own, car).High;
    }

    void PoliceOfficeEntered()
    {
        if (PrefManager._Instance.Alive()?.GetTutorialLevel() != OfficeLesson)
            return;
        ShowShots(true);
        SetPanel(0f);
        CallLater(TestCameraCompleted, OfficeSeconds);
    }

    void TestCameraCompleted()
    {
        SetPanel(1f);
        Events.GamePlay.PoliceOfficeCameraCompleted.Call();
    }

    static void SetPanel(float opacity)
    {
        if (CharacterGPPanel.Instance.Alive()?.GetComponent<CanvasGroup>() is { } panel)
            panel.Opacity = opacity;
    }

    Transform? EndOf(bool isInTruck)
    {
        if (isInTruck && SceneObject.FindFirst<Truck>().Alive() is { } truck)
            return truck.Transform;
        return GamePlayUIManager.Instance.Alive()?.onVehicle == true
            ? ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive()?.Transform
            : gpMainCamera.GetComponent<ThirdPersonCamera>()?.Target.Alive()?.Transform;
    }

    async void ShowEnd(bool win)
    {
        if (GamePlayManager.Mode != GamePlayManager.GameModeEnum.story)
            return;
        var isInTruck = win && StoryModeManager.IsAtWheelOnly;
        await Delay.Milliseconds(EndMilliseconds + (int)(1000f * StoryModeManager.QuietAfter(win)), this);
        if (EndOf(isInTruck) is not { } seen || endShots || GamePlayManager.Mode != GamePlayManager.GameModeEnum.story)
            return;
        endShots = ClearShotController.Watch(seen);
        seen.SceneObject.GetComponent<TruckEnd>()?.End();
    }

    /// <summary>Shows the player, or the player's car, to the right of a page's content.</summary>
    /// <param name="covered">Share of the screen's width that the content takes.</param>
    public void ShowBeside(float covered)
    {
        if (!endShots && EndOf(isInTruck: false) is { } seen)
            endShots = ClearShotController.Watch(seen);
        if (endShots)
            endShots.MoveAside(covered);
    }
}
