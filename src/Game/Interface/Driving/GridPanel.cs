using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Labels the rival's car that the camera is passing on the starting grid. Also offers the phone, so that a player who waits there for
/// others can leave.
/// </summary>
[CallOrder(65)] // After the camera has moved.
public sealed class GridPanel : Component
{
    /// <summary>Maximum distance of a labeled car from the camera, in meters.</summary>
    const float MaxDistance = 13f;

    [Authored]
    public InfoPanel Sign = null!;

    [Authored]
    public Button PhoneButton = null!;

    [Runtime]
    Camera? gridCamera;

    [Runtime]
    CarProperties? shown;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.RaceCountDownStarted, () => gridCamera = RaceModeManager.Instance.Alive()?.racePrefab.Alive()?.startCamera);
        Hear(Events.UIGamePlay.RaceCountDownCompleted, () => gridCamera = null);
        Hear(Events.Common.LoadGarage, () => gridCamera = null);
        Hear(PhoneButton.OnClick, Events.UIGamePlay.PhoneButtonClicked.Call);
    }

    /// <summary>True from the end of loading until the race starts.</summary>
    public bool IsOnGrid => gridCamera && RaceModeManager.Instance.Alive()?.racePrefab.Alive()?.IsUncovered == true;

    protected override void OnFrame()
    {
        if (PhoneButton.SceneObject.ActiveSelf != IsOnGrid)
            PhoneButton.SceneObject.SetActive(IsOnGrid);
        var (input, pages) = (Game.Current.Input, Game.Current.Interface);
        var isKeyDown = input[Key.Escape].WentDown || input.GamepadInHand?[GamepadControl.Start].WentDown == true;
        if (IsOnGrid && !pages.TakesKeys && (GamePhonePanel.IsNeeded || isKeyDown && pages.AllowsNextPage))
            PhoneButton.Click();
    }

    protected override void OnLateFrame()
    {
        var nearest = gridCamera ? FindNearest(gridCamera.Transform.Position) : null;
        if (ReferenceEquals(nearest, shown))
            return;
        shown = nearest;
        if (shown)
            Sign.Show(shown, gridCamera!);
        else
            Sign.SceneObject.SetActive(false);
    }

    static CarProperties? FindNearest(Vector3 eye)
    {
        if (RaceModeManager.Instance is not { IsDestroyed: false, spawnedRaceCars: { Count: > RaceModeManager.PlayerSlot } cars })
            return null;
        var (nearest, distance) = ((Transform?)null, MaxDistance);
        for (var i = 0; i < RaceModeManager.PlayerSlot; i++)
            if (cars[i].spawnedRaceCars.Alive() is { } car && Vector3.Distance(eye, car.Position) is var away && away < distance)
            {
                nearest = car;
                distance = away;
            }
        return nearest?.GetComponent<CarProperties>();
    }

    public static GridPanel Add(Component canvas)
    {
        var area = Kit.Area(canvas, "Cars on the grid").Filling();
        var phone = CarDrivePanel.Corner(area, Icons.Pause, "Phone", "Esc", "Start", 0);
        phone.Hidden();
        return area.SceneObject.AddComponent<GridPanel>(p => (p.Sign, p.PhoneButton) = (InfoPanel.Add(area), phone));
    }
}
