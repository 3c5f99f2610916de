namespace Nimbo;

/// <summary>The catalogue: what can be owned, bought and given. Callbacks may be null; each is called once.</summary>
public interface INimboItems
{
    Signal<NimboPurchaseItemWithCurrencyResult> OnItemPurchased { get; }
    Signal<NimboPurchaseItemWithRealMoneyResult> OnItemPurchasedWithRealMoney { get; }
    Signal<NimboGrantItemsResult> OnItemGranted { get; }

    // The cached catalogue, in its order.
    List<NimboItem> AllItems { get; }
    List<NimboItemPack> AllPacks { get; }
    List<NimboLootbox> AllLootboxes { get; }
    NimboRecipeContainer Recipes { get; }
    NimboItemUpgradesContainer Upgrades { get; }
    Dictionary<string, NimboBaseItem> ItemsDictionary { get; }
    string[] ItemCategories { get; }
    string[] PackCategories { get; }
    string[] LootboxCategories { get; }

    void FetchAll(Action<NimboFetchAllResult>? result);
    void GetCategories(ItemType type, Action<NimboGetCategoriesResult>? result);
    void GetNimboItems(NimboGetItemsRequest request, Action<NimboGetItemsResult>? result);
    void GetNimboItemByID(string itemID, Action<NimboGetItemResult>? result);
    void PurchaseNimboItemWithCurrency(
        string itemID,
        string currencyCode,
        int currencyValue,
        Action<NimboPurchaseItemWithCurrencyResult>? result
    );
    void PurchaseNimboItemWithRealMoney(string itemID, Action<NimboPurchaseItemWithRealMoneyResult>? result);
    void GrantItem(string itemID, Action<NimboGrantItemsResult>? result);
    void GrantItems(string[] itemsIDs, Action<NimboGrantItemsResult>? result);
    void GrantItemToProfile(string profileID, string itemID, Action<NimboGrantItemsResult>? result);
    void GrantItemsToProfile(string profileID, string[] itemsIDs, Action<NimboGrantItemsResult>? result);

    /// <summary>Null for an id that the cached catalogue lacks.</summary>
    NimboBaseItem? GetFromCache(string itemID);
}
