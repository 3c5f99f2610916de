namespace ZarnStudios;

/// <summary>A parking space in the garage.</summary>
public sealed class GarageVehicleSpawnPoint : Component
{
    /// <summary>Whether a car stands here.</summary>
    [Runtime]
    public bool fulled;

    /// <summary>Starts at 0.</summary>
    public int index;

    /// <summary>Whether the garage is open.</summary>
    [Runtime]
    public bool inGarage;

    /// <summary>Whether the page for customizing cars is open.</summary>
    [Runtime]
    public bool inCustomize;

    public void SetFulled(bool value) => fulled = value;
}
