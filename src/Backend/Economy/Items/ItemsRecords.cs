/*
 * Defines what callers of NimboItemsModule pass in and what their callbacks receive. The module
 * fills a result from a backend answer or from its cache, so fields keep the defaults given here
 * when an operation ends early.
 */
namespace Nimbo;

// Requests and results of the items module.

public sealed class NimboGetItemsRequest
{
    /// <summary>Empty to get all categories.</summary>
    public string SpecificCategory = "";

    /// <summary>
    /// ITEMS unless set, because that is the enum's zero value.
    /// </summary>
    public ItemType ItemType;
}

public sealed class NimboFetchAllResult : NimboBaseResult
{
    /// <summary>
    /// After a fetch, this and the other lists are the module's cached objects, not copies, so
    /// changing them changes the cache.
    /// </summary>
    public List<NimboItem> Items = [];
    public List<NimboItemPack> Packs = [];
    public List<NimboLootbox> Lootboxes = [];
    public NimboRecipeContainer? Recipes;
    public NimboItemUpgradesContainer? Upgrades;
    public string[] ItemsCategories = [];
    public string[] PacksCategories = [];
    public string[] LootboxCategories = [];
}

public sealed class NimboGetCategoriesResult : NimboBaseResult
{
    public string[] Categories = [];
}

/// <summary>Only the list of the requested type is set.</summary>
public sealed class NimboGetItemsResult : NimboBaseResult
{
    public List<NimboItem>? Items;
    public List<NimboItemPack>? Packs;
    public List<NimboLootbox>? Lootboxes;
}

public sealed class NimboGetItemResult : NimboBaseResult
{
    public NimboItem? Item;
    public NimboItemPack? Pack;
    public NimboLootbox? Lootbox;

    /// <summary>
    /// Derived from the field that is filled, with Item taking precedence over Pack, and Pack over
    /// Lootbox. If all three are null, as for an ID without a catalog entry, it still returns
    /// ITEMS, so check the fields before relying on it.
    /// </summary>
    public ItemType ItemType
    {
        get
        {
            if (Item is null && Pack is not null)
                return ItemType.PACKS;
            return Item is null && Lootbox is not null ? ItemType.LOOT_BOXES : ItemType.ITEMS;
        }
    }
}

public sealed class NimboGrantItemsResult : NimboBaseResult
{
    public string TargetID = "";
    public List<NimboInventoryItem> GrantedInstances = [];
    /// <summary>
    /// Passed on from the answer, so it can be null as well as empty.
    /// </summary>
    public Dictionary<string, uint>? GrantedCurrencies;
}

public sealed class NimboPurchaseItemWithCurrencyResult : NimboBaseResult
{
    /// <summary>
    /// Stays empty if the item isn't in the cached catalog, because that path sets only Error.
    /// </summary>
    public string ItemID = "";
    public List<NimboInventoryItem> PurchasedInstances = [];
    /// <summary>
    /// Null unless the item was a pack.
    /// </summary>
    public Dictionary<string, uint>? PurchasedCurrencies;
    public string PriceCode = "";
    public int PriceValue;
}

public sealed class NimboPurchaseItemWithRealMoneyResult : NimboBaseResult
{
    public string ProfileID = "";
    public string ItemID = "";
    public string TransactionID = "";
    public List<NimboInventoryItem> PurchasedInstances = [];
    public Dictionary<string, uint>? PurchasedCurrencies;
}
