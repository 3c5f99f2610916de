namespace Nimbo;

/// <summary>Backend calls for stores and special offers.</summary>
public sealed class FabStore : FabExecuter
{
    public BackendCall<FunctionGetStoresResult> GetAllStores(string profileID) =>
        BackendCall.ToFunction<FunctionGetStoresResult>(
            AzureFunctions.GetAllStores,
            new FunctionsGetStoresRequest { ProfileID = profileID, TimeZoneOffset = DateUtils.GetZoneOffset() }
        );

    public BackendCall<FunctionGetStoreTitlesResult> GetAllStoreTitles(string profileID) =>
        BackendCall.ToFunction<FunctionGetStoreTitlesResult>(
            AzureFunctions.GetAllStoreTitles,
            new FunctionsGetStoresRequest { ProfileID = profileID, TimeZoneOffset = DateUtils.GetZoneOffset() }
        );

    public BackendCall<NimboStore> GetStoreByID(string profileID, string storeID) =>
        BackendCall.ToFunction<NimboStore>(
            AzureFunctions.GetStoreByID,
            new FunctionsGetStoreRequest
            {
                ProfileID = profileID,
                StoreID = storeID,
                TimeZoneOffset = DateUtils.GetZoneOffset(),
            }
        );

    public BackendCall<NimboStoreItem> GetStoreItemByID(string profileID, string storeID, string itemID) =>
        BackendCall.ToFunction<NimboStoreItem>(AzureFunctions.GetStoreItemByID, Item(profileID, storeID, itemID));

    public BackendCall<FunctionPreStorePurchaseResult> PrePurchaseValidation(string profileID, string storeID, string itemID) =>
        BackendCall.ToFunction<FunctionPreStorePurchaseResult>(AzureFunctions.PreStorePurchaseProccess, Item(profileID, storeID, itemID));

    public BackendCall<FunctionRevokeLimitationResult> RevokeItemLimitation(string profileID, string storeID, string itemID) =>
        BackendCall.ToFunction<FunctionRevokeLimitationResult>(AzureFunctions.RevokeStoreItemLimitation, Item(profileID, storeID, itemID));

    public BackendCall<FunctionSpecialOffersResult> GetSpecialOffers(string profileID) =>
        BackendCall.ToFunction<FunctionSpecialOffersResult>(
            AzureFunctions.GetSpecialOffers,
            new FunctionBaseRequest { ProfileID = profileID }
        );

    public BackendCall<FunctionGrantSpecialOfferResult> GrantSpecialOfferToProfile(string profileID, string itemID) =>
        BackendCall.ToFunction<FunctionGrantSpecialOfferResult>(
            AzureFunctions.GrantSpecialOfferToProfile,
            new FunctionIDRequest { ProfileID = profileID, ID = itemID }
        );

    public BackendCall<PurchaseItemResult> PurchaseItem(string storeID, string itemID, string currencyCode, int price) =>
        ItemPurchase.Buy(
            new()
            {
                ItemId = itemID,
                VirtualCurrency = currencyCode,
                Price = price,
                CatalogVersion = FabItems.Catalog,
                StoreId = storeID,
            }
        );

    public BackendCall<FunctionPostStorePurchaseResult> PostPurchase(string profileID, string storeID, string itemID, bool isPack) =>
        BackendCall.ToFunction<FunctionPostStorePurchaseResult>(
            AzureFunctions.PostStorePurchaseProccess,
            new FunctionValidateStorePurchaseRequest
            {
                ProfileID = profileID,
                ItemID = itemID,
                StoreID = storeID,
                IsPack = isPack,
                TimeZoneOffset = DateUtils.GetZoneOffset(),
            }
        );

    static FunctionStoreItemRequest Item(string profileID, string storeID, string itemID) =>
        new()
        {
            ProfileID = profileID,
            StoreID = storeID,
            ItemID = itemID,
            TimeZoneOffset = DateUtils.GetZoneOffset(),
        };
}
