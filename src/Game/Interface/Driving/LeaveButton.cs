namespace ZarnStudios;

/// <summary>The way out of the game world until the driver's display has its own.</summary>
public sealed class LeaveButton : Component
{
    [Authored] public Button Button = null!;

    protected override void OnEnabled()
    {
        Hear(Button.OnClick, Events.UIGamePlay.PauseHomeButtonClicked.Call);
        Hear(Events.UIGamePlay.RaceCountDownCompleted, () => Show(true));
        Hear(Events.UIGamePlay.ParkCameraInitialized, _ => Show(true));
        Hear(Events.Common.StopServer, () => Show(false));
        Hear(Events.Common.NextRace, _ => Show(false));
        Hear(Events.Common.NextPark, () => Show(false));
        Show(false);
    }

    void Show(bool on) => Button.SceneObject.SetActive(on);

    public static void Add()
    {
        var canvas = Kit.Canvas("Way back", takesFocus: false);
        var button = Kit.Button(canvas, "Garage", ButtonStyle.Quiet, Icons.Back).AsBack().At(0f, 1f, Sizes.Edge, -Sizes.Edge);
        canvas.SceneObject.AddComponent<LeaveButton>(w => w.Button = button);
    }
}
