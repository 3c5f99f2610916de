namespace Nimbo;

/// <summary>A catalog, parsed into items, packs, and lootboxes.</summary>
public sealed class ParsedCatalog
{
    public readonly List<NimboItem> Items;
    public readonly List<NimboItemPack> Packs;
    public readonly List<NimboLootbox> Lootboxes;

    public ParsedCatalog(
        GetCatalogItemsResult catalog,
        NimboRecipeContainer recipes,
        NimboItemUpgradesContainer upgrades,
        NimboLootboxTable lootboxes
    )
    {
        Items =
        [
            .. catalog
                .Catalog.Where(PlayfabUtils.IsItem)
                .Select(entry => PlayfabUtils.ToNimboItem(entry, recipes.GetRecipe(entry.ItemId), upgrades.GetUpdgrades(entry.ItemId))),
        ];
        Packs = [.. catalog.Catalog.Where(PlayfabUtils.IsPack).Select(PlayfabUtils.ToNimboPack)];
        Lootboxes = [.. catalog.Catalog.Where(PlayfabUtils.IsLootbox).Select(entry => PlayfabUtils.ToNimboLootbox(entry, lootboxes))];
    }

    /// <summary>
    /// Parses a response that contains both the catalog and its tables, while still on the background thread: thousands of items take
    /// longer than a frame.
    /// </summary>
    internal static void Prepare(
        GetCatalogItemsResult? catalog,
        NimboRecipeContainer? recipes,
        NimboItemUpgradesContainer? upgrades,
        NimboLootboxTable? lootboxes
    )
    {
        if (catalog is null || recipes is null || upgrades is null || lootboxes is null)
            return;
        catalog.Parsed = new(catalog, recipes, upgrades, lootboxes);
        // The first access to custom data initializes the JSON reader.
        _ = catalog.Parsed.Items.FirstOrDefault()?.Type;
    }
}
