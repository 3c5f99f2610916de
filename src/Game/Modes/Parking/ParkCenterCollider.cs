using Rigwork.Core;

namespace ZarnStudios;

/// <summary>The middle of the bay: here the car must stand, and touch no edge.</summary>
public sealed class ParkCenterCollider : Component
{
    /// <summary>km/h below which a car stands.</summary>
    internal const float Standing = 2f;

    [Runtime] public bool centerCollided;
    [Runtime] public Vehicle? otherVehicle;
    /// <summary>No edge is touched; the level tells it each frame.</summary>
    [Runtime] public bool othersCollided;
    [Runtime] public bool completed;
    [Runtime] readonly PartsInside inside = new();

    protected override void OnTriggerEnter(Collider other)
    {
        inside.Enter(other);
        (otherVehicle, centerCollided) = (inside.Car, inside.Car is not null);
    }

    protected override void OnTriggerExit(Collider other)
    {
        inside.Leave(other);
        (otherVehicle, centerCollided) = (inside.Car, inside.Car is not null);
    }

    protected override void OnFrame()
    {
        if (completed || !otherVehicle || !centerCollided || !othersCollided || otherVehicle.Stats.currentSpeed >= Standing
            || ParkModeManager.Instance is not { IsDestroyed: false, started: true } parking) return;
        completed = true;
        parking.Win(otherVehicle);
    }
}
