namespace Nimbo;

// Requests. TimeZoneOffset is the player's offset from UTC, in milliseconds.

public sealed class FunctionsGetStoresRequest : FunctionBaseRequest
{
    public int TimeZoneOffset;
}

public sealed class FunctionsGetStoreRequest : FunctionBaseRequest
{
    public string StoreID = "";
    public int TimeZoneOffset;
}

public sealed class FunctionStoreItemRequest : FunctionBaseRequest
{
    public string StoreID = "";
    public string ItemID = "";
    public int TimeZoneOffset;
}

public sealed class FunctionValidateStorePurchaseRequest : FunctionBaseRequest
{
    public string StoreID = "";
    public string ItemID = "";
    public bool IsPack;
    public int TimeZoneOffset;
}

// Responses.

public sealed class FunctionGetStoreTitlesResult
{
    public List<NimboStoreTitle> StoreTitles = [];
}

public sealed class FunctionGetStoresResult
{
    public List<NimboStore> Stores = [];
}

public sealed class FunctionRevokeLimitationResult
{
    public string ProfileID = "";
    public string StoreID = "";
    public string ItemID = "";
}

public sealed class FunctionSpecialOffersResult
{
    public List<NimboSpecialOffer> Offers = [];
}

public sealed class FunctionGrantSpecialOfferResult
{
    public NimboSpecialOffer? Offer;
}

public sealed class FunctionPreStorePurchaseResult
{
    public bool Available;
}

public sealed class FunctionPostStorePurchaseResult
{
    public Dictionary<string, uint>? PurchasedCurrencies;
    public StoreLimitationInfo? Limitation;
}

public sealed class FunctionStartOfferResult
{
    public string ItemID = "";
    public string OfferInstance = "";
    public DateTime? EndDate;
}

public sealed class FunctionStopOfferResult
{
    public string ItemID = "";
    public string OfferInstance = "";
}

// Results of the store module.

public sealed class NimboGetStoreTitlesResult : NimboBaseResult
{
    public List<NimboStoreTitle> StoreTitles = [];
}

public sealed class NimboGetStoresResult : NimboBaseResult
{
    public List<NimboStore> Stores = [];
}

public sealed class NimboGetStoreResult : NimboBaseResult
{
    public NimboStore? Store;
}

public sealed class NimboGetStoreItemResult : NimboBaseResult
{
    public NimboStoreItem? Item;
}

public sealed class NimboRevokeLimitationResult : NimboBaseResult
{
    public string ItemID = "";
    public string StoreID = "";
}

public sealed class NimboGetSpecialOffersResult : NimboBaseResult
{
    public List<NimboSpecialOffer> Offers = [];
}

public sealed class NimboSpecialOfferResult : NimboBaseResult
{
    public NimboSpecialOffer? Offer;
}

public sealed class NimboPurchaseStoreItemResult : NimboBaseResult
{
    public string ItemID = "";
    public List<NimboInventoryItem> PurchasedInstances = [];
    public Dictionary<string, uint>? PurchasedCurrencies;
    public string PriceCode = "";
    public int PriceValue;
    public string StoreID = "";
    public StoreLimitationInfo? LimitationInfo;
}

public sealed class NimboPurchaseStoreItemWithRMResult : NimboBaseResult
{
    public string ProfileID = "";
    public string ItemID = "";
    public string StoreID = "";
    public string TransactionID = "";
    public List<NimboInventoryItem> PurchasedInstances = [];
    public Dictionary<string, uint>? PurchasedCurrencies;
    public StoreLimitationInfo? LimitationInfo;
}
