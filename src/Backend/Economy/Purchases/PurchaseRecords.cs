namespace Nimbo;

// Records of real-money purchases.

public sealed class IAPPurchaseItemResult : NimboBaseResult
{
    public string ProfileID = "";
    public string ItemID = "";
    public string TransactionID = "";
    public List<NimboInventoryItem> GrantedItems = [];
    public Dictionary<string, uint>? GrantedCurrencies;
    public StoreLimitationInfo? LimitationInfo;
}

/// <summary>The products offered by the purchase service.</summary>
public sealed class IAPInitializeResult : NimboBaseResult
{
    public string[] ProdutsIDs = [];
}

/// <summary>A purchase that is waiting for its receipt.</summary>
public sealed class NimboInAppPurchaseQueue
{
    public string ItemID = "";
    public string CatalogID = "";
    public string TransactionID = "";
    public string StoreID = "";
    public Action<IAPPurchaseItemResult>? Result;

    public bool IsPack() =>
        CatalogID == NimboCurrencyModule.PacksCatalog
        || CatalogID == FabItems.Catalog && NimboModule.Get<NimboItemsModule>().GetFromCache(ItemID) is { Type: ItemType.PACKS };
}

public sealed class FunctionIAPPostProcessRequest : FunctionBaseRequest
{
    public string ItemID = "";
    public string CatalogID = "";
    public bool IsPack;
    public string StoreID = "";
    public int TimeZoneOffset;
}

public sealed class FunctionIAPPostPurchaseResult
{
    public string ProfileID = "";
    public Dictionary<string, uint>? GrantedCurrencies;
    public StoreLimitationInfo? LimitationInfo;
}

public sealed class FunctionValidatePurchaseResult
{
    public string ProfileID = "";
    public List<ItemInstance> ItemsInstances = [];
}
