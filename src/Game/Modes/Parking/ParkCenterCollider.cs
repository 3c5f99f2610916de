namespace ZarnStudios;

/// <summary>The middle of the bay: here the car must stand, and touch no edge.</summary>
public sealed class ParkCenterCollider : ParkTrigger
{
    /// <summary>km/h below which a car stands.</summary>
    internal const float Standing = 2f;

    [Runtime]
    public bool centerCollided;

    /// <summary>No edge is touched; the level tells it each frame.</summary>
    [Runtime]
    public bool othersCollided;

    [Runtime]
    public bool completed;

    protected override void OnCarChanged(bool isInside) => centerCollided = isInside;

    protected override void OnFrame()
    {
        if (
            completed
            || !otherVehicle
            || !centerCollided
            || !othersCollided
            || otherVehicle.Stats.currentSpeed >= Standing
            || ParkModeManager.Instance is not { IsDestroyed: false, started: true } parking
        )
            return;
        completed = true;
        parking.Win(otherVehicle);
    }
}
