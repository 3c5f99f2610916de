using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Shows its child objects while the local player is inside, driving or on foot.</summary>
public sealed class ObjectShowHideTrigger : Component
{
    /// <summary>True while the player is outside.</summary>
    [Runtime]
    public bool onceTriggered = true;

    /// <summary>The player's colliders inside the trigger. A car has several, and has left only when all of them have.</summary>
    [Runtime]
    readonly HashSet<Collider> inside = [];

    protected override void OnTriggerEnter(Collider other)
    {
        if (!IsOwn(other) || !inside.Add(other) || !onceTriggered)
            return;
        onceTriggered = false;
        Show();
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (!inside.Remove(other))
            return;
        inside.RemoveWhere(static one => !one || !one.IsActiveAndEnabled);
        if (inside.Count > 0 || onceTriggered)
            return;
        onceTriggered = true;
        Hide();
    }

    static bool IsOwn(Collider other) =>
        GamePlayManager.Mode switch
        {
            GamePlayManager.GameModeEnum.race => RaceModeManager.Instance.Alive()?.spawnedRaceCars
                is { Count: > RaceModeManager.PlayerSlot } cars
                && cars[RaceModeManager.PlayerSlot].spawnedRaceCars is { IsDestroyed: false } own
                && other.Transform.IsChildOf(own),
            GamePlayManager.GameModeEnum.custom
            or GamePlayManager.GameModeEnum.story when other.GetComponentInParent<Vehicle>() is { } car => !car.IsAI || car.assistant,
            GamePlayManager.GameModeEnum.onlineRace => CarDrivePanel.Instance.Alive()?.CurrentCar.Alive() is { } own
                && other.Transform.IsChildOf(own.Transform),
            _ => other.GetComponentInParent<NetworkIdentity>() is { IsOwned: true },
        };

    public void Show() => Switch(true);

    public void Hide() => Switch(false);

    void Switch(bool on)
    {
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.SetActive(on);
    }
}
