namespace Nimbo;

/// <summary>How the game uses items: it wears them, drives them or fits them to a car.</summary>
public interface IGarageUse
{
    bool IsInUse(NimboInventoryItem item);

    /// <summary>Whether the item fits the current character or car.</summary>
    bool CanUse(NimboInventoryItem item);

    /// <summary>False for items that can only be replaced, not removed: cars, pants, bumpers.</summary>
    bool CanBeRemoved(NimboInventoryItem item);
}
