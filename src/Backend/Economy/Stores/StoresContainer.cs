namespace Nimbo;

public sealed class StoreLimitationMeta
{
    public DatePeriod LimitPeriod;
    public int MaxQuantity;
}

public sealed class StoresContainer
{
    /// <summary>ID of the store with offers for all players.</summary>
    public const string GLOBAL_OFFER_STORE_ID = "NimboStoreGlobalOffer";

    /// <summary>ID of the store with offers for individual players.</summary>
    public const string PROFILE_OFFER_STORE_ID = "NimboStoreProfileOffer";

    public List<string>? StoresIDs;

    /// <summary>Purchase limits, by <see cref="StoreUtils.GetStoreItemID"/>.</summary>
    public Dictionary<string, StoreLimitationMeta>? LimitationMeta;

    public List<string> GetStoreIDs() => StoresIDs ?? [];

    public void AddStoreID(string id)
    {
        if (!(StoresIDs ??= []).Contains(id))
            StoresIDs.Add(id);
    }

    public void RemoveID(string id) => StoresIDs?.Remove(id);

    public void AddOrUpdateLimitation(string storeID, string itemID, StoreLimitationMeta meta) =>
        (LimitationMeta ??= [])[StoreUtils.GetStoreItemID(storeID, itemID)] = meta;

    public bool ContainLimitationMeta(string storeID, string itemID) => GetLimitationMeta(storeID, itemID) is not null;

    public StoreLimitationMeta? GetLimitationMeta(string storeID, string itemID) =>
        LimitationMeta?.GetValueOrDefault(StoreUtils.GetStoreItemID(storeID, itemID));

    public void CheckForRemoveLimitation(string storeID, string itemID) =>
        LimitationMeta?.Remove(StoreUtils.GetStoreItemID(storeID, itemID));
}

public static class StoreUtils
{
    /// <summary>Joins both IDs and removes all spaces.</summary>
    public static string GetStoreItemID(string storeID, string itemID) => (storeID + itemID).Replace(" ", "");
}
