using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>A place from which no car comes back by itself: it puts whoever drives in back on the road.</summary>
public sealed class ResetTrigger : Component
{
    /// <summary>Seconds until it acts again: in a race others may follow closely.</summary>
    const float AgainInRace = 0.1f,
        Again = 2f;

    [Runtime]
    public bool onceTriggered = true;

    [Runtime]
    public bool waiter;

    protected override void OnTriggerEnter(Collider other)
    {
        if (!onceTriggered)
            return;
        if (RaceModeManager.IsRace)
        {
            if (other.SceneObject.GetComponent<Vehicle>() is { } racing && IsInRace(racing))
                Reset(racing, AgainInRace);
        }
        else if (other.GetComponentInParent<Vehicle>() is { } own && ToolkitBehaviour.Manager.Alive()?.PlayerVehicle == own)
            Reset(own, Again);
    }

    /// <summary>Online each game puts back whom it drives itself.</summary>
    static bool IsInRace(Vehicle car)
    {
        var slot = RaceModeManager.Instance.Alive()?.spawnedRaceCars.FindIndex(one => one.spawnedRaceCars == car.Transform) ?? -1;
        Log.Detail("SpawnedCar bef : " + slot);
        return slot >= 0 && car.GetComponent<OnlineRacer>() is not { IsWatched: true };
    }

    void Reset(Vehicle car, float seconds)
    {
        (onceTriggered, waiter) = (false, true);
        CallLater(nameof(WaiterReset), seconds);
        car.resetter = true;
    }

    void WaiterReset() => (onceTriggered, waiter) = (true, false);
}
