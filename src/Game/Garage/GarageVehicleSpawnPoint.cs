namespace ZarnStudios;

/// <summary>One of the garage's places for a car.</summary>
public sealed class GarageVehicleSpawnPoint : Component
{
    /// <summary>A car stands there.</summary>
    [Runtime]
    public bool fulled;

    /// <summary>From 0.</summary>
    public int index;

    /// <summary>The garage is shown.</summary>
    [Runtime]
    public bool inGarage;

    /// <summary>The page on which cars are changed is open.</summary>
    [Runtime]
    public bool inCustomize;

    public void SetFulled(bool value) => fulled = value;
}
