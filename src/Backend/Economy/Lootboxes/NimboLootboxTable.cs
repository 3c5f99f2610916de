namespace Nimbo;

/// <summary>What lootboxes can hold, by their catalogue id. The backend draws; the client only shows it.</summary>
public sealed class NimboLootboxTable
{
    public Dictionary<string, LootBoxEntity>? LootBoxDropTable;

    /// <summary>Never null: an unknown box gets an empty entry, which stays.</summary>
    public LootBoxEntity GetDropEntityForItem(string itemID)
    {
        LootBoxDropTable ??= [];
        if (!LootBoxDropTable.TryGetValue(itemID, out var entity))
            LootBoxDropTable[itemID] = entity = new();
        entity.ItemID = itemID;
        return entity;
    }

    public void RemoveEntity(string itemID) => LootBoxDropTable?.Remove(itemID);

    public bool ContainItem(string itemID) => LootBoxDropTable?.ContainsKey(itemID) == true;
}
