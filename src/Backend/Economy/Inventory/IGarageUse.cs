namespace Nimbo;

/// <summary>What only the game knows of things: it wears, drives and fits them.</summary>
public interface IGarageUse
{
    bool IsInUse(NimboInventoryItem item);

    /// <summary>The figure or the car that it is made for is there now.</summary>
    bool CanUse(NimboInventoryItem item);

    /// <summary>Nobody goes without it: cars, trousers, bumpers.</summary>
    bool CanBePutAway(NimboInventoryItem item);
}
