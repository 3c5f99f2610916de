namespace ZarnStudios;

/// <summary>The center of the bay. The level is won when the car stands here without touching an edge.</summary>
public sealed class ParkCenterCollider : ParkTrigger
{
    /// <summary>Speed, in km/h, below which a car counts as stopped.</summary>
    internal const float Standing = 2f;

    [Runtime]
    public bool centerCollided;

    /// <summary>True while the car touches no edge of the bay. <see cref="ParkPrefab"/> updates it each frame.</summary>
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
