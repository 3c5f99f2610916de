namespace Nimbo;

// How the backend keeps its stores.

public sealed class NimboStoreMeta : ICustomData<NimboStoreCustomData>
{
    public bool Enable;
    public bool HasClanLimit;
    public bool HasLevelLimit;
    public int LevelLimit;
    public IntFilter LevelFilter;
    public bool HasStatisticLimit;
    public string StatisticLimitName = "";
    public int StatisticLimitValue;
    public IntFilter StatisticFilter;
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public T? GetCustomData<T>() where T : NimboStoreCustomData => CustomData.Read<T>(CustomRawData);
}

public sealed class NimboStoreItemMeta : ICustomData<NimboStoreItemCustomData>
{
    public bool Enable;
    public string SlotDisplayName = "";
    public string Description = "";
    public bool HasQuantityLimit;
    public DatePeriod QuanityLimitPeriod;
    public int QuantityLimit;
    public Dictionary<string, int>? Discounts;
    public string InstanceID = "";
    public bool HasDuration;
    public int OfferDuration;
    public DateTime? EndDate;
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public T? GetCustomData<T>() where T : NimboStoreItemCustomData => CustomData.Read<T>(CustomRawData);
}

public sealed class StoreLimitationMeta { public DatePeriod LimitPeriod; public int MaxQuantity; }

public sealed class StoresContainer
{
    /// <summary>Offers for everybody, and offers that one player was given.</summary>
    public const string GLOBAL_OFFER_STORE_ID = "NimboStoreGlobalOffer";
    public const string PROFILE_OFFER_STORE_ID = "NimboStoreProfileOffer";

    public List<string>? StoresIDs;
    /// <summary>By <see cref="StoreUtils.GetStoreItemID"/>.</summary>
    public Dictionary<string, StoreLimitationMeta>? LimitationMeta;

    public List<string> GetStoreIDs() => StoresIDs ?? [];
    public void AddStoreID(string id)
    {
        if (!(StoresIDs ??= []).Contains(id)) StoresIDs.Add(id);
    }
    public void RemoveID(string id) => StoresIDs?.Remove(id);

    public void AddOrUpdateLimitation(string storeID, string itemID, StoreLimitationMeta meta) => (LimitationMeta ??= [])[StoreUtils.GetStoreItemID(storeID, itemID)] = meta;
    public bool ContainLimitationMeta(string storeID, string itemID) => GetLimitationMeta(storeID, itemID) is not null;
    public StoreLimitationMeta? GetLimitationMeta(string storeID, string itemID) => LimitationMeta?.GetValueOrDefault(StoreUtils.GetStoreItemID(storeID, itemID));
    public void CheckForRemoveLimitation(string storeID, string itemID) => LimitationMeta?.Remove(StoreUtils.GetStoreItemID(storeID, itemID));
}

public static class StoreUtils
{
    /// <summary>Both ids joined, without any blank.</summary>
    public static string GetStoreItemID(string storeID, string itemID) => (storeID + itemID).Replace(" ", "");
}

public sealed class OfferContainer
{
    public List<string>? OfferIDs;

    public void AddOffer(string? id)
    {
        if (!string.IsNullOrEmpty(id)) (OfferIDs ??= []).Add(id);
    }
    public bool OfferPurchased(string id) => OfferIDs?.Contains(id) == true;
}

/// <summary>An offer that one player was given.</summary>
public sealed class ProfileOfferInfo
{
    public string OfferInstanceID = "";
    public string StoreID = "";
    public string ItemID = "";
    public DateTime? EndDate;

    public bool IsActive(DateTime serverDate) => EndDate is not { } end || end > serverDate;
}

public sealed class ProfileOffers
{
    public List<ProfileOfferInfo>? Offers;

    public ProfileOfferInfo? GetOfferByItemID(string itemID) => Offers?.Find(offer => offer.ItemID == itemID);
    public bool OfferExist(string offerInstanceID) => Find(offerInstanceID) is not null;
    public bool IsActive(string offerInstanceID, DateTime serverTime) => Find(offerInstanceID)?.IsActive(serverTime) == true;
    public void AddOffer(ProfileOfferInfo offer) => (Offers ??= []).Add(offer);
    public void RemoveOutDated(DateTime serverTime) => Offers = Offers?.FindAll(offer => IsActive(offer.OfferInstanceID, serverTime));
    public void RemoveOffer(string itemID) => Offers = Offers?.FindAll(offer => offer.ItemID != itemID);

    ProfileOfferInfo? Find(string offerInstanceID) => Offers?.Find(offer => offer.OfferInstanceID == offerInstanceID);
}
