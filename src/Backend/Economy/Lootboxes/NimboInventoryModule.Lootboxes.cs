namespace Nimbo;

/// <remarks>Lootboxes that the player owns. The backend decides what is in them.</remarks>
public sealed partial class NimboInventoryModule
{
    public Signal<LootboxBundle> OnLootboxOpen { get; } = new();
    public Signal<NimboLootboxInventoryItem> OnLootboxTimerUnlocked { get; } = new();

    static IEnumerable<string> LootboxIDs => Get<NimboItemsModule>().AllLootboxes.Select(box => box.ItemID);

    public void GetLootboxes(Action<NimboGetLootboxesResult>? result) => GetLootboxesByCategory("", result);

    public void GetLootboxesByCategory(string category, Action<NimboGetLootboxesResult>? result) =>
        FabInventory
            .GetLootboxes(Profile.ProfileID, LootboxIDs)
            .Report(result, (answer, r) =>
                r.Lootboxes = [
                    .. answer
                        .Instances.Select(instance => PlayfabUtils.ToNimboLootboxInventoryItem(PlayfabUtils.ToNimboInventoryItem(instance)))
                        .Where(box => category.Length == 0 || box.Category == category),
                ]
            );

    public void GetLootboxesBadge(Action<NimboBadgeResult>? result) =>
        FabInventory.GetLootboxesBadge(Profile.ProfileID, LootboxIDs).Report(result, (answer, r) => r.Count = answer.Count);

    public NimboBadgeResult GetLootboxesBadgeFromCache(Action<NimboBadgeResult>? result)
    {
        var badge = new NimboBadgeResult
        {
            IsSuccess = true,
            Count = InventoryCache.Values.Count(item => item.Type == ItemType.LOOT_BOXES),
        };
        result?.Invoke(badge);
        return badge;
    }

    public NimboGetLootboxesResult GetLootboxesFromCache(Action<NimboGetLootboxesResult>? result)
    {
        var boxes = new NimboGetLootboxesResult
        {
            IsSuccess = true,
            Lootboxes = [.. LootBoxCache.Values.Where(box => box.Type == ItemType.LOOT_BOXES)],
        };
        result?.Invoke(boxes);
        return boxes;
    }

    /// <summary>Leaves the opened box in the cache: the caller removes it.</summary>
    public void OpenLootbox(string itemID, string instanceID, Action<NimboOpenLootboxResult>? result) =>
        FabInventory
            .OpenLootbox(Profile.ProfileID, itemID, instanceID)
            .Report(result, (answer, r) =>
            {
                r.GrantedItems = [.. (answer.GrantedInstances ?? []).Select(PlayfabUtils.ToNimboInventoryItem)];
                r.Currencies = answer.GrantedCurrencies ?? [];
                OnLootboxOpen.Raise(new() { GrantedItems = r.GrantedItems, Currencies = r.Currencies });
                AddRequest(r.GrantedItems);
                Get<NimboCurrencyModule>().ChangeRequest([.. r.Currencies.Keys]);
            });

    public void UnlockLootboxTimer(string instanceID, Action<NimboUnlockLootboxTimerResult>? result) =>
        FabInventory
            .UnlockLootboxTimer(Profile.ProfileID, instanceID)
            .Report(result, (answer, r) =>
            {
                Get<NimboCurrencyModule>().ChangeRequest(NimboLootboxInventoryItem.UnlockCurrency);
                if (ToItem(answer.UpdatedInstance) is not { } item)
                    return;
                r.UpdatedInstance = PlayfabUtils.ToNimboLootboxInventoryItem(item);
                OnLootboxTimerUnlocked.Raise(r.UpdatedInstance);
                UpdateRequest(item);
            });
}
