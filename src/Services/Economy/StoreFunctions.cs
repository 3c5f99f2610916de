using Nimbo;

namespace ZarnServices;

/// <summary>Stores and special offers. The purchase itself is a client call: <see cref="Purchases"/>.</summary>
[CloudFunctions]
static class StoreFunctions
{
    public static FunctionGetStoreTitlesResult GetAllStoreTitles(PlayerCall call, FunctionsGetStoresRequest body) =>
        new() { StoreTitles = [.. Of(call, body.TimeZoneOffset).Open.Select(store => store.Title)] };

    public static FunctionGetStoresResult GetAllStores(PlayerCall call, FunctionsGetStoresRequest body)
    {
        var stores = Of(call, body.TimeZoneOffset);
        return new() { Stores = [.. stores.Open.Select(stores.Show)] };
    }

    public static NimboStore GetStoreByID(PlayerCall call, FunctionsGetStoreRequest body)
    {
        var stores = Of(call, body.TimeZoneOffset);
        return stores.Show(stores.Find(body.StoreID));
    }

    public static NimboStoreItem GetStoreItemByID(PlayerCall call, FunctionStoreItemRequest body) =>
        Of(call, body.TimeZoneOffset).Item(body.StoreID, body.ItemID);

    public static FunctionPreStorePurchaseResult PreStorePurchaseProccess(PlayerCall call, FunctionStoreItemRequest body)
    {
        Of(call, body.TimeZoneOffset).Available(body.StoreID, body.ItemID);
        return new() { Available = true };
    }

    /// <summary>Only reports the purchase. A special offer ends when it's bought, so it has no limit to report.</summary>
    public static FunctionPostStorePurchaseResult PostStorePurchaseProccess(PlayerCall call, FunctionValidateStorePurchaseRequest body) =>
        new()
        {
            PurchasedCurrencies = call.Content.Item(body.ItemID).Bundle?.BundledVirtualCurrencies,
            Limitation = Offers.IsOfferStore(body.StoreID)
                ? null
                : Of(call, body.TimeZoneOffset).Item(body.StoreID, body.ItemID).Limitation,
        };

    [InternalOnly]
    public static FunctionRevokeLimitationResult RevokeStoreItemLimitation(PlayerCall call, FunctionStoreItemRequest body)
    {
        Of(call, body.TimeZoneOffset).ForgetPurchases(body.StoreID, body.ItemID);
        return new()
        {
            ProfileID = call.Player,
            StoreID = body.StoreID,
            ItemID = body.ItemID,
        };
    }

    public static FunctionSpecialOffersResult GetSpecialOffers(PlayerCall call, FunctionBaseRequest body) =>
        new() { Offers = new Offers(call, new Stores(call, PlayerTime.Of(call))).Running };

    [InternalOnly]
    public static FunctionGrantSpecialOfferResult GrantSpecialOfferToProfile(PlayerCall call, FunctionIDRequest body) =>
        new() { Offer = new Offers(call, new Stores(call, PlayerTime.Of(call))).Give(body.ID) };

    static Stores Of(PlayerCall call, int zoneOffset) => new(call, PlayerTime.Of(call, zoneOffset));
}
