namespace Nimbo;

/// <summary>
/// Possible contents of all lootboxes, by catalog ID. The backend chooses the contents at random; the client only shows what is possible.
/// </summary>
public sealed class NimboLootboxTable
{
    public Dictionary<string, LootBoxEntity>? LootBoxDropTable;

    /// <summary>Never returns null: for an unknown lootbox, it adds an empty entry to the table.</summary>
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
