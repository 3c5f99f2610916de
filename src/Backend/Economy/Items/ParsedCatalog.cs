namespace Nimbo;

/// <summary>The entries of a catalogue as items, packs and boxes.</summary>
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

    /// <summary>For an answer that brings the catalogue with its tables, while it is still off the main thread: thousands of items take
    /// longer than a frame.</summary>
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
        // The first look at custom data sets up its reader.
        _ = catalog.Parsed.Items.FirstOrDefault()?.Type;
    }
}
