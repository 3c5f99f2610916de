using System.Numerics;

namespace ZarnStudios;

/// <summary>Introduces the rivals' cars while the camera passes along the grid: the one it is at.</summary>
[CallOrder(65)] // The camera has moved.
public sealed class GridPanel : Component
{
    /// <summary>Metres from the camera.</summary>
    const float Reach = 13f;

    [Authored] public InfoPanel Sign = null!;
    [Runtime] Camera? seenBy;
    [Runtime] CarProperties? shown;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.RaceCountDownStarted, () => seenBy = RaceModeManager.Instance.Alive()?.racePrefab.Alive()?.startCamera);
        Hear(Events.UIGamePlay.RaceCountDownCompleted, () => seenBy = null);
    }

    protected override void OnLateFrame()
    {
        var nearest = seenBy ? FindNearest(seenBy.Transform.Position) : null;
        if (ReferenceEquals(nearest, shown)) return;
        shown = nearest;
        if (shown) Sign.Show(shown, seenBy!);
        else Sign.SceneObject.SetActive(false);
    }

    static CarProperties? FindNearest(Vector3 eye)
    {
        if (RaceModeManager.Instance is not { IsDestroyed: false, spawnedRaceCars: { Count: > RaceModeManager.PlayerSlot } cars })
            return null;
        var (nearest, distance) = ((Transform?)null, Reach);
        for (var i = 0; i < RaceModeManager.PlayerSlot; i++)
            if (cars[i].spawnedRaceCars.Alive() is { } car && Vector3.Distance(eye, car.Position) is var away && away < distance)
                (nearest, distance) = (car, away);
        return nearest?.GetComponent<CarProperties>();
    }

    public static GridPanel Add(Component canvas)
    {
        var area = Kit.Area(canvas, "Cars on the grid").Filling();
        return area.SceneObject.AddComponent<GridPanel>(p => p.Sign = InfoPanel.Add(area));
    }
}
