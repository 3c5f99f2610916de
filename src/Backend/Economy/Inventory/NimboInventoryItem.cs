namespace Nimbo;

/// <summary>One thing that the player owns, joined with its catalogue entry.</summary>
public class NimboInventoryItem(ItemInstance instance)
{
    public string ItemID = instance.ItemId;
    public string InstanceID = instance.ItemInstanceId;
    public ItemInstance PlayFabInstance = instance;
}
