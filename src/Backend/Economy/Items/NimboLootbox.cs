namespace Nimbo;

/// <summary>A box whose contents are drawn at random when it is opened.</summary>
public sealed class NimboLootbox : NimboBaseItem
{
    public List<string>? RandomItemsIDs;
    public Dictionary<string, uint>? PackCurrecnies;

    /// <summary>Possible contents of all lootboxes. Every lootbox refers to the same table.</summary>
    public NimboLootboxTable LootboxTable;

    public NimboLootbox(CatalogItem entry, NimboLootboxTable lootboxTable)
        : base(entry)
    {
        RandomItemsIDs = entry.Container?.ResultTableContents;
        PackCurrecnies = entry.Container?.VirtualCurrencyContents;
        LootboxTable = lootboxTable;
    }

    private protected override ItemType Kind => ItemType.LOOT_BOXES;

    public override NimboItemRecipe? GetRecipeData() => null;

    public override List<NimboItemUpgradeState>? GetUpgradeList() => null;
}
