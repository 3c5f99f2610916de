namespace Nimbo;

/// <summary>Stores with their own prices, and special offers.</summary>
public interface IStore
{
    /// <summary>Raised after a purchase, once the caller's callback has run.</summary>
    Signal<NimboPurchaseStoreItemResult> OnItemPurchased { get; }

    Signal<NimboPurchaseStoreItemWithRMResult> OnItemPurchasedWithRM { get; }

    void GetStores(Action<NimboGetStoresResult>? result);
    void GetStoreTitles(Action<NimboGetStoreTitlesResult>? result);
    void GetStoreByID(string storeID, Action<NimboGetStoreResult>? result);
    void GetStoreItemByID(string storeID, string itemID, Action<NimboGetStoreItemResult>? result);
    void PurchaseStoreItem(
        string itemID,
        string storeID,
        string currencyCode,
        int currencyValue,
        Action<NimboPurchaseStoreItemResult>? result
    );
    void PurchaseStoreItemWithRealMoney(string itemID, string storeID, Action<NimboPurchaseStoreItemWithRMResult>? result);
    void RevokeItemStoreLimitation(string storeID, string itemID, Action<NimboRevokeLimitationResult>? result);
    void GetSpecialOffers(Action<NimboGetSpecialOffersResult>? result);
    void GrantSpecialOfferToProfile(string itemID, Action<NimboSpecialOfferResult>? result);
}
