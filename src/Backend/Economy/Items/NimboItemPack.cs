/*
 * Reads a pack's contents from the bundle of its catalog entry. The contents are item IDs and
 * currency amounts, not resolved items, and both are null if the entry has no bundle.
 */
namespace Nimbo;

/// <summary>Several items and currencies sold as one.</summary>
public sealed class NimboItemPack : NimboBaseItem
{
    public List<string>? PackItemsIDs;
    public Dictionary<string, uint>? PackCurrecnies;

    public NimboItemPack(CatalogItem entry)
        : base(entry)
    {
        PackItemsIDs = entry.Bundle?.BundledItems;
        PackCurrecnies = entry.Bundle?.BundledVirtualCurrencies;
    }

    /// <summary>
    /// Used only if the custom data can't be read, since the ItemType stored there comes first.
    /// </summary>
    private protected override ItemType Kind => ItemType.PACKS;

    public override NimboItemRecipe? GetRecipeData() => null;

    public override List<NimboItemUpgradeState>? GetUpgradeList() => null;
}
