using Rigwork.Core;

namespace ZarnStudios;

/// <summary>A part of the bay that detects cars.</summary>
public abstract class ParkTrigger : Component
{
    [Runtime]
    public Vehicle? otherVehicle;

    [Runtime]
    readonly PartsInside inside = new();

    protected sealed override void OnTriggerEnter(Collider other)
    {
        inside.Enter(other);
        UpdateCar();
    }

    protected sealed override void OnTriggerExit(Collider other)
    {
        inside.Leave(other);
        UpdateCar();
    }

    void UpdateCar()
    {
        otherVehicle = inside.Car;
        OnCarChanged(inside.Car is not null);
    }

    /// <summary>
    /// Called whenever a collider enters or leaves. <paramref name="isInside"/> is true while any part of a car is inside.
    /// </summary>
    protected abstract void OnCarChanged(bool isInside);
}
