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
    /// Parses the catalog while still on the background thread, because thousands of items take longer than a frame. Does nothing if the
    /// response lacks one of the tables.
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
        // Read some custom data now, so that the JSON reader isn't initialized on the main thread.
        _ = catalog.Parsed.Items.FirstOrDefault()?.Type;
    }
}
