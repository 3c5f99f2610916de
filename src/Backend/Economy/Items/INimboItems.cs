namespace Nimbo;

/// <summary>The catalog of everything that can be owned, bought, or granted. Callbacks may be null; each is called once.</summary>
public interface INimboItems
{
    Signal<NimboPurchaseItemWithCurrencyResult> OnItemPurchased { get; }
    Signal<NimboPurchaseItemWithRealMoneyResult> OnItemPurchasedWithRealMoney { get; }
    Signal<NimboGrantItemsResult> OnItemGranted { get; }

    // The cached catalog, in its original order.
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

    /// <summary>Returns null if the cached catalog has no such item.</summary>
    NimboBaseItem? GetFromCache(string itemID);
}
