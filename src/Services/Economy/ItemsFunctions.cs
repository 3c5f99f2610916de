using Nimbo;

namespace ZarnServices;

/// <summary>The item catalog, and granting items from it.</summary>
[CloudFunctions]
static class ItemsFunctions
{
    const int MaxItemsAtOnce = 100;

    public static FunctionFetchItemsResult FetchItems(PlayerCall call) =>
        new()
        {
            ItemsResult = new() { Catalog = [.. call.Content.Catalog("NimboItems")] },
            Categories = call.Content.CategoryTexts,
            Recipes = call.Content.Recipes,
            Upgrades = call.Content.Upgrades,
            LootboxTable = call.Content.Lootboxes,
        };

    public static FunctionGetCategoriesResult GetItemsCategories(PlayerCall call) => new() { CategoriesData = call.Content.CategoryTexts };

    public static FunctionGetItemsResult GetFabItems(PlayerCall call, FunctionGetItemsRequest body) =>
        new()
        {
            ItemsResult = new()
            {
                Catalog =
                [
                    .. call
                        .Content.Catalog("NimboItems")
                        .Where(entry =>
                            KindOf(entry) == body.ItemType
                            && (body.SpecificCategory.Length == 0 || PlayfabUtils.GetCategory(entry) == body.SpecificCategory)
                        ),
                ],
            },
        };

    public static FunctionGetItemByIDResult GetFabItemByID(PlayerCall call, FunctionIDRequest body) =>
        new() { FabItem = call.Content.Item(body.ID) };

    public static FunctionGrantItemsResult GrantItemsToProfile(PlayerCall call, GrantItemsToProfileRequest body)
    {
        if (body.ItemsIDs.Length > MaxItemsAtOnce)
            throw new Refusal($"At most {MaxItemsAtOnce} items at a time.", ErrorCode.INVALID_INPUT);
        var given = call.IsFromOutside ? FreeItems.Missing(call, body.ItemsIDs) : body.ItemsIDs;
        var granted = Rewards.Grant(call, new() { BundledItems = [.. given] });
        return new()
        {
            TargetID = call.Player,
            GrantedInstances = granted.GrantedInstances,
            GrantedCurrencies = granted.GrantedCurrencies,
        };
    }

    /// <summary>Only reports the money in a pack: the purchase has already granted it.</summary>
    public static FunctionPostPurchaseResult PostPurchaseProccess(PlayerCall call, FunctionPostPurchaseRequest body) =>
        new() { PurchasedCurrencies = call.Content.Item(body.ItemID).Bundle?.BundledVirtualCurrencies };

    static ItemType KindOf(CatalogItem entry)
    {
        if (PlayfabUtils.IsPack(entry))
            return ItemType.PACKS;
        return PlayfabUtils.IsLootbox(entry) ? ItemType.LOOT_BOXES : ItemType.ITEMS;
    }
}
