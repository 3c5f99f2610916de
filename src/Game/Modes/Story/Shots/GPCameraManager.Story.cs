using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <remarks>What the story changes of the cameras.</remarks>
public sealed partial class GPCameraManager
{
    /// <summary>The tutorial's level at which the player sees the office before he fights in it.</summary>
    const int OfficeLesson = 1;
    const float OfficeSeconds = 12f;

    /// <summary>He sees by his own eyes how it ends.</summary>
    const int EndMilliseconds = 1500;

    [Runtime]
    ClearShotController? endShots;

    /// <summary>There while a free drive begins.</summary>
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
        Hear(Events.Common.LoadGarage, () =>
        {
            if (endShots)
                Destroy(endShots.SceneObject);
        });
    }

    /// <summary>Instead of following the player his camera shows the best view that the scene offers.</summary>
    void ShowShots(bool on)
    {
        if (gpMainCamera.GetComponent<CameraDriver>() is { } driver)
            driver.Enabled = on;
        if (gpMainCamera.GetComponent<ThirdPersonCamera>() is { } walker)
            walker.Enabled = !on;
    }

    /// <summary>A mission has pictures of its own first, and tells itself when they are over.</summary>
    void OpenWorldStarted()
    {
        if (GamePlayManager.Mode != GamePlayManager.GameModeEnum.story)
            ShowShots(false);
    }

    /// <summary>A free drive begins, and the player sees the city for the first time.</summary>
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
        CallLater(nameof(TestCameraCompleted), OfficeSeconds);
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

    Transform? EndOf(bool isInLorry) =>
        isInLorry && SceneObject.FindFirst<Lorry>().Alive() is { } lorry ? lorry.Transform
        : GamePlayUIManager.Instance.Alive()?.onVehicle == true ? ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive()?.Transform
        : gpMainCamera.GetComponent<ThirdPersonCamera>()?.Target.Alive()?.Transform;

    async void ShowEnd(bool win)
    {
        if (GamePlayManager.Mode != GamePlayManager.GameModeEnum.story)
            return;
        var isInLorry = win && StoryModeManager.IsAtWheelOnly;
        await Delay.Milliseconds(EndMilliseconds + (int)(1000f * StoryModeManager.QuietAfter(win)), this);
        if (EndOf(isInLorry) is not { } seen || endShots || GamePlayManager.Mode != GamePlayManager.GameModeEnum.story)
            return;
        endShots = ClearShotController.Watch(seen);
        seen.SceneObject.GetComponent<LorryEnd>()?.End();
    }
}
