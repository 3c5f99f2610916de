namespace ZarnCharacter;

/// <summary>How somebody finds a thing among those that he carries.</summary>
public enum InventoryUsage
{
    autoFind = 0,
    index = 1,
    none = 2,
}
