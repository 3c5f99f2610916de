/*
 * Carries the arguments that FabItems sends and the answers that NimboItemsModule unpacks. A
 * nullable field may be missing from an answer: the module then keeps its cached value, returns an
 * empty list or passes the null on. Only the full fetch does work of its own, by parsing its
 * catalog before the module sees it.
 */
namespace Nimbo;

// Requests and responses of the catalog's cloud functions.

public sealed class FunctionGetItemsRequest : FunctionBaseRequest
{
    public string SpecificCategory = "";
    public ItemType ItemType;
}

public sealed class GrantItemsToProfileRequest : FunctionBaseRequest
{
    public string[] ItemsIDs = [];
    public bool ContainPack;
}

public sealed class FunctionPostPurchaseRequest : FunctionBaseRequest
{
    public string ItemID = "";
}

public sealed class FunctionFetchItemsResult : IPreparedAnswer
{
    public GetCatalogItemsResult? ItemsResult;

    /// <summary>Category lists as JSON, by title-data key.</summary>
    public Dictionary<string, string>? Categories;

    public NimboRecipeContainer? Recipes;
    public NimboItemUpgradesContainer? Upgrades;
    public NimboLootboxTable? LootboxTable;

    /// <summary>
    /// Leaves the parsed lists in ItemsResult.Parsed, where NimboItemsModule.Parse finds them. If
    /// one of the four parts is null, Parsed isn't set here and the module parses with the tables
    /// it holds.
    /// </summary>
    void IPreparedAnswer.Prepare() => ParsedCatalog.Prepare(ItemsResult, Recipes, Upgrades, LootboxTable);
}

public sealed class FunctionGetCategoriesResult
{
    public Dictionary<string, string> CategoriesData = [];
}

public sealed class FunctionGetItemsResult
{
    public GetCatalogItemsResult? ItemsResult;
}

public sealed class FunctionGetItemByIDResult
{
    public CatalogItem? FabItem;
}

public sealed class FunctionGrantItemsResult
{
    public string TargetID = "";
    public List<ItemInstance>? GrantedInstances;
    public Dictionary<string, uint>? GrantedCurrencies;
}

public sealed class FunctionPostPurchaseResult
{
    /// <summary>
    /// Covers what the pack contained, not the currency that paid for it.
    /// </summary>
    public Dictionary<string, uint>? PurchasedCurrencies;
}
