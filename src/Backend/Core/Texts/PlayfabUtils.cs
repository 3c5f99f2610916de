namespace Nimbo;

/// <summary>From the service's records to the layer's.</summary>
public static class PlayfabUtils
{
    public static NimboInventoryItem ToNimboInventoryItem(ItemInstance instance) => new(instance);
}
