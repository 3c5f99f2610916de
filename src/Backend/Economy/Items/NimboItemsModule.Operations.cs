/*
 * Turns each public operation into a backend call and fills its result in the Report callback.
 * FetchAll and GetCategories update the cache, while the other reads only use its tables.
 * Purchases and own grants pass the new instances and changed currencies to the inventory and
 * currency modules and raise a signal. Load the catalog first: a currency purchase takes the
 * item's type from the cache, and grants look there for packs.
 */
namespace Nimbo;

/// <remarks>Reading, buying, and granting items.</remarks>
public sealed partial class NimboItemsModule
{
    // ---- Reading ----

    public void FetchAll(Action<NimboFetchAllResult>? result) =>
        FabItems
            .FetchItems()
            .Report(result, (answer, r) =>
            {
                // The tables go first, because ParseCatalog may build items from them. In the
                // reverse order, new items would get the previous recipes, upgrades and lootbox
                // table.
                ParseMetaData(answer.Recipes, answer.Upgrades, answer.LootboxTable);
                ParseCatalog(answer.ItemsResult);
                ParseCategories(answer.Categories);
                // Read after parsing, so a part that was missing from the answer shows up here
                // with its earlier cached value.
                r.Items = AllItems;
                r.Packs = AllPacks;
                r.Lootboxes = AllLootboxes;
                r.Recipes = Recipes;
                r.Upgrades = Upgrades;
                r.ItemsCategories = ItemCategories;
                r.PacksCategories = PackCategories;
                r.LootboxCategories = LootboxCategories;
            });

    public void GetCategories(ItemType type, Action<NimboGetCategoriesResult>? result) =>
        FabItems
            .GetCategories()
            .Report(result, (answer, r) =>
            {
                // Refreshes the cached lists of all three types, although only the requested one
                // is returned.
                ParseCategories(answer.CategoriesData);
                r.Categories = CategoriesOf(type);
            });

    /// <summary>Doesn't change the cache.</summary>
    public void GetNimboItems(NimboGetItemsRequest request, Action<NimboGetItemsResult>? result) =>
        FabItems
            .GetItems(request.ItemType, request.SpecificCategory)
            .Report(result, (answer, r) =>
            {
                // Uses the recipes, upgrades and lootbox table already in the cache, so those
                // should be loaded before this call.
                var parsed = Parse(answer.ItemsResult ?? new());
                switch (request.ItemType)
                {
                    case ItemType.ITEMS:
                        r.Items = parsed.Items;
                        break;
                    case ItemType.PACKS:
                        r.Packs = parsed.Packs;
                        break;
                    case ItemType.LOOT_BOXES:
                        r.Lootboxes = parsed.Lootboxes;
                        break;
                }
            });

    /// <summary>Doesn't change the cache.</summary>
    public void GetNimboItemByID(string itemID, Action<NimboGetItemResult>? result) =>
        FabItems
            .GetItemByID(itemID)
            .Report(result, (answer, r) =>
            {
                // With no entry, Item, Pack and Lootbox stay null and no error is set here.
                // Callers have to check for that.
                if (answer.FabItem is not { } entry)
                    return;
                if (PlayfabUtils.IsItem(entry))
                    r.Item = PlayfabUtils.ToNimboItem(entry, Recipes.GetRecipe(entry.ItemId), Upgrades.GetUpdgrades(entry.ItemId));
                if (PlayfabUtils.IsPack(entry))
                    r.Pack = PlayfabUtils.ToNimboPack(entry);
                if (PlayfabUtils.IsLootbox(entry))
                    r.Lootbox = PlayfabUtils.ToNimboLootbox(entry, LootboxTable);
            });

    // ---- Buying ----

    public void PurchaseNimboItemWithCurrency(
        string itemID,
        string currencyCode,
        int currencyValue,
        Action<NimboPurchaseItemWithCurrencyResult>? result
    )
    {
        // Needs the cached item because its type decides whether PurchaseItem makes the second
        // call for pack contents. Before the catalog is loaded and after logout the cache is
        // empty, so each purchase ends here, with the callback run before this method returns.
        if (GetFromCache(itemID) is not { } item)
        {
            result?.Invoke(
                new()
                {
                    Error = new()
                    {
                        FabCode = PlayFabErrorCode.ItemNotFound,
                        NimboCode = ErrorCode.ITEM_NOT_FOUND,
                        Message = $"There is no item \"{itemID}\".",
                    },
                }
            );
            return;
        }
        FabItems
            .PurchaseItem(Profile.ProfileID, itemID, currencyCode, currencyValue, item.Type)
            .Report<NimboPurchaseItemWithCurrencyResult>(
                result,
                (bought, r) =>
                {
                    r.ItemID = itemID;
                    r.PurchasedInstances = ToInventory(bought.Items);
                    r.PurchasedCurrencies = bought.Currencies;
                    // Code and price repeat the caller's arguments. They aren't read from the
                    // answer.
                    r.PriceCode = currencyCode;
                    r.PriceValue = currencyValue;
                },
                r =>
                {
                    // Raised before the inventory and currency modules are told, unlike in the
                    // real-money and grant paths. Listeners shouldn't expect those modules to be
                    // up to date.
                    OnItemPurchased.Raise(r);
                    Get<NimboInventoryModule>().AddRequest(r.PurchasedInstances);
                    // The currency that was spent is reported for every purchase, and those
                    // received from a pack separately. A pack bought with coins that contains gems
                    // leads to two requests: one for coins, one for gems.
                    Get<NimboCurrencyModule>().ChangeRequest(currencyCode);
                    if (r.PurchasedCurrencies is { } currencies)
                        Get<NimboCurrencyModule>().ChangeRequest([.. currencies.Keys]);
                }
            );
    }

    /// <summary>Calls back with an error before returning, because <see cref="INimboInAppPurchase"/> is switched off.</summary>
    public void PurchaseNimboItemWithRealMoney(string itemID, Action<NimboPurchaseItemWithRealMoneyResult>? result) =>
        InAppPurchase.PurchaseItem(itemID, FabItems.Catalog, purchase =>
        {
            // A failed purchase only reports its error. No module is told and no signal is raised.
            if (!purchase.IsSuccess)
            {
                result?.Invoke(new() { Error = purchase.Error });
                return;
            }
            Get<NimboInventoryModule>().AddRequest(purchase.GrantedItems);
            if (purchase.GrantedCurrencies is { } currencies)
                Get<NimboCurrencyModule>().ChangeRequest([.. currencies.Keys]);
            // Built by hand, without Report, so IsSuccess has to be set here.
            var done = new NimboPurchaseItemWithRealMoneyResult
            {
                IsSuccess = true,
                ProfileID = purchase.ProfileID,
                ItemID = purchase.ItemID,
                TransactionID = purchase.TransactionID,
                PurchasedInstances = purchase.GrantedItems,
                PurchasedCurrencies = purchase.GrantedCurrencies,
            };
            // Listeners are notified before the caller's own callback.
            OnItemPurchasedWithRealMoney.Raise(done);
            result?.Invoke(done);
        });

    // ---- Granting ----

    /// <summary>Whether any of these items is a pack. The backend has to know, because it unpacks them.</summary>
    public bool IsItemsFromPack(string[] itemsIDs) => AllPacks.Exists(pack => itemsIDs.Contains(pack.ItemID));

    public void GrantItem(string itemID, Action<NimboGrantItemsResult>? result) => GrantItems([itemID], result);

    /// <summary>
    /// Grants to the signed-in player, so the inventory, the currencies and the signal are
    /// included.
    /// </summary>
    public void GrantItems(string[] itemsIDs, Action<NimboGrantItemsResult>? result) =>
        GrantItemsToProfile(Profile.ProfileID, itemsIDs, result);

    public void GrantItemToProfile(string profileID, string itemID, Action<NimboGrantItemsResult>? result) =>
        GrantItemsToProfile(profileID, [itemID], result);

    /// <summary>
    /// The other grant methods end up here, so a change to granting belongs in this one.
    /// </summary>
    public void GrantItemsToProfile(string profileID, string[] itemsIDs, Action<NimboGrantItemsResult>? result)
    {
        // Compared before the call, so a change of profile while waiting for the answer doesn't
        // alter whose grant this was.
        var isOwn = profileID == Profile.ProfileID;
        // The pack flag depends on AllPacks. While no catalog is loaded, it is false for any IDs.
        FabItems
            .GrantItems(profileID, itemsIDs, IsItemsFromPack(itemsIDs))
            .Report(result, (answer, r) =>
            {
                r.TargetID = profileID;
                r.GrantedInstances = ToInventory(answer.GrantedInstances);
                r.GrantedCurrencies = answer.GrantedCurrencies;
                // The local inventory and currencies belong to the signed-in player. A grant to
                // someone else therefore skips them and the signal, but the result is already
                // filled for the caller.
                if (!isOwn)
                    return;
                Get<NimboInventoryModule>().AddRequest(r.GrantedInstances);
                // Skips the request if the grant brought no currencies, whether the answer holds
                // null or an empty dictionary.
                if (r.GrantedCurrencies is { Count: > 0 } currencies)
                    Get<NimboCurrencyModule>().ChangeRequest([.. currencies.Keys]);
                OnItemGranted.Raise(r);
            });
    }

    /// <summary>
    /// Null becomes an empty list, so results never carry a null list of instances from here.
    /// </summary>
    static List<NimboInventoryItem> ToInventory(List<ItemInstance>? instances) =>
        [.. (instances ?? []).Select(PlayfabUtils.ToNimboInventoryItem)];
}
