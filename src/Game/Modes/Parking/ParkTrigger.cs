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

    /// <summary>Called whenever the body or a wheel of a car enters or leaves.</summary>
    protected abstract void OnCarChanged(bool isInside);
}
