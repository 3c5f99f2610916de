namespace Nimbo;

/// <inheritdoc cref="IStore"/>
public sealed class NimboStoreModule : NimboModule, IStore
{
    IProfile Profile = null!;
    FabStore FabStore = null!;
    NimboItemsModule Items = null!;
    INimboInAppPurchase InAppPurchase = null!;

    public Signal<NimboPurchaseStoreItemResult> OnItemPurchased { get; } = new();
    public Signal<NimboPurchaseStoreItemWithRMResult> OnItemPurchasedWithRM { get; } = new();

    protected override void Init()
    {
        Profile = Get<NimboProfileModule>();
        FabStore = FabExecuter.Get<FabStore>();
        Items = Get<NimboItemsModule>();
        InAppPurchase = Get<NimboInAppPurchaseModule>();
    }

    public void GetStores(Action<NimboGetStoresResult>? result) =>
        FabStore.GetAllStores(Profile.ProfileID).Report(result, (answer, r) => r.Stores = answer.Stores);

    public void GetStoreTitles(Action<NimboGetStoreTitlesResult>? result) =>
        FabStore.GetAllStoreTitles(Profile.ProfileID).Report(result, (answer, r) => r.StoreTitles = answer.StoreTitles);

    public void GetStoreByID(string storeID, Action<NimboGetStoreResult>? result) =>
        FabStore.GetStoreByID(Profile.ProfileID, storeID).Report(result, (store, r) => r.Store = store);

    public void GetStoreItemByID(string storeID, string itemID, Action<NimboGetStoreItemResult>? result) =>
        FabStore.GetStoreItemByID(Profile.ProfileID, storeID, itemID).Report(result, (item, r) => r.Item = item);

    public void RevokeItemStoreLimitation(string storeID, string itemID, Action<NimboRevokeLimitationResult>? result) =>
        FabStore
            .RevokeItemLimitation(Profile.ProfileID, storeID, itemID)
            .Report(result, (answer, r) => (r.ItemID, r.StoreID) = (answer.ItemID, answer.StoreID));

    public void GetSpecialOffers(Action<NimboGetSpecialOffersResult>? result) =>
        FabStore.GetSpecialOffers(Profile.ProfileID).Report(result, (answer, r) => r.Offers = answer.Offers);

    public void GrantSpecialOfferToProfile(string itemID, Action<NimboSpecialOfferResult>? result) =>
        FabStore.GrantSpecialOfferToProfile(Profile.ProfileID, itemID).Report(result, (answer, r) => r.Offer = answer.Offer);

    // ---- Buying ----

    public void PurchaseStoreItem(
        string itemID,
        string storeID,
        string currencyCode,
        int currencyValue,
        Action<NimboPurchaseStoreItemResult>? result
    )
    {
        void Fail(NimboError? error) => result?.Invoke(new() { Error = error });

        if (Items.GetFromCache(itemID) is not { } item)
        {
            Fail(
                new()
                {
                    FabCode = PlayFabErrorCode.ItemNotFound,
                    NimboCode = ErrorCode.ITEM_NOT_FOUND,
                    Message = $"There is no item \"{itemID}\".",
                }
            );
            return;
        }
        var profileID = Profile.ProfileID;
        // Once paid, the purchase counts as successful, even if the last call fails and the remaining quantity is unknown.
        FabStore
            .PrePurchaseValidation(profileID, storeID, itemID)
            .Send(
                _ =>
                    FabStore
                        .PurchaseItem(storeID, itemID, currencyCode, currencyValue)
                        .Send(
                            bought =>
                                FabStore
                                    .PostPurchase(profileID, storeID, itemID, item.Type == ItemType.PACKS)
                                    .Send(report => Succeed(bought, report), _ => Succeed(bought, null)),
                            Fail
                        ),
                Fail
            );

        void Succeed(PurchaseItemResult bought, FunctionPostStorePurchaseResult? report)
        {
            var purchase = new NimboPurchaseStoreItemResult
            {
                IsSuccess = true,
                ItemID = itemID,
                StoreID = storeID,
                PurchasedInstances = [.. bought.Items.Select(PlayfabUtils.ToNimboInventoryItem)],
                PriceCode = currencyCode,
                PriceValue = currencyValue,
                PurchasedCurrencies = report?.PurchasedCurrencies,
                LimitationInfo = report?.Limitation,
            };
            result?.Invoke(purchase);
            OnItemPurchased.Raise(purchase);
            Get<NimboInventoryModule>().AddRequest(purchase.PurchasedInstances);
            Get<NimboCurrencyModule>().ChangeRequest(currencyCode);
            if (purchase.PurchasedCurrencies is { } money)
                Get<NimboCurrencyModule>().ChangeRequest([.. money.Keys]);
        }
    }

    /// <summary>Always fails, even after a successful validation, because <see cref="INimboInAppPurchase"/> is switched off.</summary>
    public void PurchaseStoreItemWithRealMoney(string itemID, string storeID, Action<NimboPurchaseStoreItemWithRMResult>? result)
    {
        void Fail(NimboError? error) => result?.Invoke(new() { Error = error });

        FabStore
            .PrePurchaseValidation(Profile.ProfileID, storeID, itemID)
            .Send(_ => InAppPurchase.PurchaseItem(itemID, FabItems.Catalog, storeID, purchase =>
                    {
                        if (purchase.Error is { } error)
                        {
                            Fail(error);
                            return;
                        }
                        if (purchase.GrantedCurrencies is { } money)
                            Get<NimboCurrencyModule>().ChangeRequest([.. money.Keys]);
                        Get<NimboInventoryModule>().AddRequest(purchase.GrantedItems);
                        var done = new NimboPurchaseStoreItemWithRMResult
                        {
                            IsSuccess = true,
                            ProfileID = purchase.ProfileID,
                            ItemID = itemID,
                            StoreID = storeID,
                            TransactionID = purchase.TransactionID,
                            PurchasedInstances = purchase.GrantedItems,
                            PurchasedCurrencies = purchase.GrantedCurrencies,
                            LimitationInfo = purchase.LimitationInfo,
                        };
                        OnItemPurchasedWithRM.Raise(done);
                        result?.Invoke(done);
                    }), Fail);
    }
}
