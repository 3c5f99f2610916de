using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// Trigger in a place that cars can't leave by themselves. Puts the player's car back on the road, and in a race also the rivals' cars.
/// </summary>
public sealed class ResetTrigger : Component
{
    /// <summary>Seconds until the trigger works again in a race, where other cars may follow closely.</summary>
    const float AgainInRace = 0.1f;

    /// <summary>Seconds until the trigger works again outside races.</summary>
    const float Again = 2f;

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

    /// <summary>Whether the car is part of the race and driven by this game. Online, each game only resets its own cars.</summary>
    static bool IsInRace(Vehicle car)
    {
        var slot = RaceModeManager.Instance.Alive()?.spawnedRaceCars.FindIndex(one => one.spawnedRaceCars == car.Transform) ?? -1;
        Log.Detail("SpawnedCar bef : " + slot);
        return slot >= 0 && car.GetComponent<OnlineRacer>() is not { IsWatched: true };
    }

    void Reset(Vehicle car, float seconds)
    {
        onceTriggered = false;
        waiter = true;
        CallLater(WaiterReset, seconds);
        car.resetter = true;
    }

    void WaiterReset() => (onceTriggered, waiter) = (true, false);
}
