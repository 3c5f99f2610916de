/*
 * Crafts and upgrades items through the backend and keeps the local inventory and currencies in
 * step with what was spent. Costs can be asked from the backend, or calculated at once from the
 * caches by CalculateDependencyFromCache. Each operation that spends something passes its answer
 * to RemoveSpent before the caller's callback runs, so the caller already sees the reduced caches.
 * The signals for crafted and upgraded items follow after the callback. Init must have run first,
 * because it fetches the modules that all of this relies on.
 */
namespace Nimbo;

/// <inheritdoc cref="ICrafting"/>
public sealed class NimboCraftingModule : NimboModule, ICrafting
{
    /// <summary>
    /// Init sets these fields, so no operation can run before it.
    /// </summary>
    FabCrafting FabCrafting = null!;
    IProfile Profile = null!;
    NimboInventoryModule Inventory = null!;
    NimboCurrencyModule Currency = null!;
    NimboItemsModule Items = null!;

    public Signal<NimboInventoryItem> OnItemCrafted { get; } = new();
    public Signal<NimboInventoryItem> OnItemUpgraded { get; } = new();

    protected override void Init()
    {
        FabCrafting = FabExecuter.Get<FabCrafting>();
        Profile = Get<NimboProfileModule>();
        Inventory = Get<NimboInventoryModule>();
        Currency = Get<NimboCurrencyModule>();
        Items = Get<NimboItemsModule>();
    }

    // ---- Costs ----

    public void GetRecipeDependencyState(string itemID, Action<NimboGetRecipeDependencyStateResult>? result) =>
        FabCrafting
            .GetRecipeDependencyState(Profile.ProfileID, itemID)
            .Report(result, (answer, r) => (r.ItemIDToCraft, r.DependencyState) = (answer.ItemIDToCraft, answer.DependencyState));

    /// <summary>
    /// Calls back before it returns. An item that isn't cached, isn't a recipe or has no recipe
    /// data gives the same error, so the caller can't tell these cases apart.
    /// </summary>
    public void GetRecipeDependencyStateFromCache(string itemID, Action<NimboGetRecipeDependencyStateResult>? result) =>
        result?.Invoke(
            Items.GetFromCache(itemID) is NimboItem { IsRecipe: true } item && item.GetRecipeData() is { } recipe
                ? new()
                {
                    IsSuccess = true,
                    ItemIDToCraft = recipe.ItemIdToGraft,
                    DependencyState = CalculateDependencyFromCache(recipe),
                }
                : new() { Error = NimboError.RecipeNotFoundError() }
        );

    public void GetItemNextUpgradeState(string itemInstanceID, Action<NimboGetNextUpgradeStateResult>? result) =>
        FabCrafting
            .GetItemNextUpgradeState(Profile.ProfileID, itemInstanceID)
            .Report(result, (answer, r) =>
            {
                r.ProfileID = answer.ProfileID;
                r.ItemID = answer.ItemID;
                r.ItemInstanceID = answer.InventoryItemID;
                r.IsMax = answer.IsMax;
                r.NextUpgradeIndex = answer.NextUpgradeIndex;
                r.CurrentUpgradeIndex = answer.CurrentUpgradeIndex;
                r.NextUpgradeState = answer.NextUpgradeState;
                r.DependencyState = answer.DependencyState;
            });

    public void GetItemNextUpgradeStateFromCache(string inventoryItemID, Action<NimboGetNextUpgradeStateResult>? result)
    {
        // An item missing from the cache and one that can't be upgraded both end here, with the
        // same error.
        if (Inventory.GetInventoryItemFromCache(inventoryItemID) is not { IsUpgradable: true } item)
        {
            result?.Invoke(new() { Error = NimboError.UpgradeNotFoundError() });
            return;
        }
        // If there is no next upgrade data, the costs below come out empty, which
        // CraftStateContainer treats as free. Check IsMax before offering the upgrade.
        var next = item.GetNextUpgradeData();
        // At the highest level the next index repeats the current one. An item at index 2 gives 2
        // and 3, but if 2 is its maximum, it gives 2 and 2.
        result?.Invoke(
            new()
            {
                IsSuccess = true,
                ProfileID = Profile.ProfileID,
                ItemID = item.ItemID,
                ItemInstanceID = inventoryItemID,
                IsMax = item.IsMaxUpgrade(),
                NextUpgradeIndex = item.IsMaxUpgrade() ? item.UpgradeIndex : item.UpgradeIndex + 1,
                CurrentUpgradeIndex = item.UpgradeIndex,
                NextUpgradeState = next,
                DependencyState = CalculateDependencyFromCache(next, inventoryItemID),
            }
        );
    }

    /// <summary>Equipped items, items in trading and the item to upgrade can't be used as material.</summary>
    CraftStateContainer CalculateDependencyFromCache(NimboItemDependency? dependency, string itemInstanceID = "")
    {
        // Both dictionaries are created even if there are no costs, so callers get empty ones
        // instead of null.
        var state = new CraftStateContainer { ItemsState = [], CurrenciesState = [] };
        // Filtered once into a list, because the loop below searches it again for each required
        // item.
        var owned = Inventory
            .InventoryCache.Values.Where(item =>
                item is { Type: ItemType.ITEMS, IsInTrading: false, Equipped: false } && item.InstanceID != itemInstanceID
            )
            .ToList();
        // A missing dependency or a missing list counts as no costs, so the loop is skipped.
        foreach (var (id, need) in dependency?.ItemsDependencies ?? [])
        {
            var present = owned.FindAll(item => item.ItemID == id);
            // Consumables count by uses, other items by instances. Two stacks with 3 and 4 uses
            // give 7, while two engines that aren't consumable give 2. The first instance decides
            // for all, and a stack without a count adds 0.
            var count = present.Count > 0 && present[0].IsConsumable ? present.Sum(item => item.Count ?? 0) : present.Count;
            state.ItemsState[id] = new()
            {
                ID = id,
                NeedCount = (int)need,
                PresentCount = count,
                Type = ItemDependencyType.ITEM,
            };
        }
        foreach (var (code, need) in dependency?.CurrencyDependecies ?? [])
        {
            // A currency that isn't in the cache counts as 0. With a need of 100 and a balance of
            // 80, the state isn't valid and the container isn't ready.
            var present = Currency.CacheCurrencies.GetValueOrDefault(code)?.Value ?? 0;
            state.CurrenciesState[code] = new()
            {
                ID = code,
                NeedCount = (int)need,
                PresentCount = present,
                Type = ItemDependencyType.CURRENCY,
            };
        }
        return state;
    }

    // ---- Crafting and upgrading ----

    public void CraftItemFromRecipe(string recipeInventoryID, Action<NimboCraftResult>? result) =>
        Craft(FabCrafting.CraftItemFromRecipe(Profile.ProfileID, recipeInventoryID), result);

    public void CraftItemFromRecipeTemplate(string recipeID, Action<NimboCraftResult>? result) =>
        Craft(FabCrafting.CraftItemWithoutRecipe(Profile.ProfileID, recipeID), result);

    /// <summary>The cache doesn't contain the crafted item until the next fetch.</summary>
    void Craft(BackendCall<FunctionCraftFromRecipeResult> call, Action<NimboCraftResult>? result)
    {
        // Kept outside the callbacks because the second one needs the backend's instance, while
        // the result holds only the converted item.
        ItemInstance? crafted = null;
        call.Report(
            result,
            (answer, r) =>
            {
                // Comes first, so that the costs are gone from the caches before the caller or a
                // listener looks at them.
                RemoveSpent(answer);
                crafted = answer.CraftedInstance;
                r.CraftedItemInstance = crafted is null ? null : PlayfabUtils.ToNimboInventoryItem(crafted);
                (r.SpendedInstancesIDs, r.SpendedCurrencies, r.ConsumedItems) = (
                    answer.SpendedInstanesIDs,
                    answer.SpendedCurrencies,
                    answer.ConsumedItems
                );
            },
            _ =>
            {
                // Converts the instance again instead of taking the item from the result, which
                // the caller has already received.
                if (crafted is not null)
                    OnItemCrafted.Raise(PlayfabUtils.ToNimboInventoryItem(crafted));
            }
        );
    }

    public void UpgradeItemToNextLevel(string inventoryItemID, Action<NimboUpgradeItemResult>? result) =>
        FabCrafting
            .UpgradeItemWithNextState(Profile.ProfileID, inventoryItemID)
            .Report(
                result,
                (answer, r) =>
                {
                    // The costs are removed even if the answer turns out to hold no upgraded item.
                    RemoveSpent(answer);
                    r.ProfileID = answer.ProfileID;
                    r.UpgradedLevelIndex = answer.UpgradedLevelIndex;
                    (r.SpendedInstanesIDs, r.SpendedCurrencies, r.ConsumedItems) = (
                        answer.SpendedInstanesIDs,
                        answer.SpendedCurrencies,
                        answer.ConsumedItems
                    );
                    // The result keeps its level and costs but no item. The inventory isn't
                    // updated then, and the signal below isn't raised.
                    if (answer.UpgradedItem is not { } upgraded)
                        return;
                    r.UpgradedItem = PlayfabUtils.ToNimboInventoryItem(upgraded);
                    // Unlike a crafted item, an upgraded one is handed to the inventory right
                    // away.
                    Inventory.UpdateRequest(r.UpgradedItem);
                },
                r =>
                {
                    // Listeners get the same object as the caller, including any change the
                    // callback made to it.
                    if (r.UpgradedItem is { } item)
                        OnItemUpgraded.Raise(item);
                }
            );

    /// <summary>
    /// Only the costs reach the caches. The new level is just reported in the result, and
    /// OnItemUpgraded isn't raised, so the caller has to act on the level itself.
    /// </summary>
    public void RaisePart(string levelItemID, NimboPrice price, Action<NimboRaisePartResult>? result) =>
        FabCrafting
            .RaisePart(levelItemID, price)
            .Report(result, (answer, r) =>
            {
                RemoveSpent(answer);
                r.Level = answer.Level;
            });

    /// <summary>
    /// Relies on what the backend says was spent, not on the costs calculated from the cache, which
    /// may be out of date.
    /// </summary>
    void RemoveSpent(FunctionSpendResult answer)
    {
        // Passes on which currencies changed, without the amounts.
        Currency.ChangeRequest([.. answer.SpendedCurrencies.Keys]);
        // Revoking is for instances that were used up whole, consuming for those that lost a
        // number of uses. The two lists of the answer must not be swapped.
        Inventory.RevokeRequest(answer.SpendedInstanesIDs);
        Inventory.ConsumeSpendRequest(answer.ConsumedItems);
    }
}
