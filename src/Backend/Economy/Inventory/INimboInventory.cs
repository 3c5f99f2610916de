namespace Nimbo;

/// <summary>
/// Items that players own. Events are raised before the callback of the same operation. Callbacks may be null; each one is called once.
/// </summary>
public interface INimboInventory
{
    Signal<ItemUsesCountChange> OnItemUsageCountChange { get; }
    Signal<NimboInventoryItem> OnItemEquiped { get; }
    Signal<NimboInventoryItem> OnItemUnEquiped { get; }
    Signal<NimboInventoryItem> OnItemAdded { get; }

    /// <summary>Raised with the instance ID.</summary>
    Signal<string> OnItemRemoved { get; }
    Signal<NimboInventoryItem> OnLootboxAdded { get; }
    Signal<LootboxBundle> OnLootboxOpen { get; }

    void GetInventory(Action<NimboGetInventoryResult>? result);
    void GetInventoryByCategory(string category, Action<NimboGetInventoryResult>? result);
    void GetProfileInventoryByProfileID(string profileID, Action<NimboGetInventoryResult>? result);
    void GetInventoryByCategoryByProfileID(string profileID, string category, Action<NimboGetInventoryResult>? result);
    void ModifyUsesCount(string instanceID, int modifyCount, Action<NimboModifyItemUsesCountResult>? result);
    void ConsumeItem(string instanceID, Action<NimboConsumeInventoryItemResult>? result);
    void ConsumeItem(string instanceID, int count, Action<NimboConsumeInventoryItemResult>? result);
    void GetItemByInstanceID(string instanceID, Action<NimboGetInventoryItemResult>? result);
    void SetItemDataByKey(string instanceID, string dataKey, string dataValue, Action<NimboSetInventoryDataResult>? result);

    /// <summary>Doesn't update the cached item; the next fetch does.</summary>
    void EquipItem(string instanceID, Action<NimboChangeEquipStateResult>? result);

    /// <summary>Doesn't update the cached item; the next fetch does.</summary>
    void UnEquipItem(string instanceID, Action<NimboChangeEquipStateResult>? result);

    // Read from the cache, immediately.
    NimboGetInventoryResult GetInventoryFromCache(Action<NimboGetInventoryResult>? result);
    NimboInventoryItem? GetInventoryItemFromCache(string instanceID);

    void RemoveInventoryItem(string instanceID, Action<NimboRemoveItemsResult>? result);
    void RemoveInventoryItems(string[] instanceIDs, Action<NimboRemoveItemsResult>? result);
    void RemoveInventoryItemFromProfile(string profileID, string instanceID, Action<NimboRemoveItemsResult>? result);
    void RemoveInventoryItemsFromProfile(string profileID, string[] instanceIDs, Action<NimboRemoveItemsResult>? result);

    // Lootboxes. The backend decides what they contain.
    void GetLootboxes(Action<NimboGetLootboxesResult>? result);
    void GetLootboxesBadge(Action<NimboBadgeResult>? result);
    NimboBadgeResult GetLootboxesBadgeFromCache(Action<NimboBadgeResult>? result);
    void GetLootboxesByCategory(string category, Action<NimboGetLootboxesResult>? result);
    void OpenLootbox(string itemID, string instanceID, Action<NimboOpenLootboxResult>? result);
    void UnlockLootboxTimer(string instanceID, Action<NimboUnlockLootboxTimerResult>? result);
    NimboGetLootboxesResult GetLootboxesFromCache(Action<NimboGetLootboxesResult>? result);
}
