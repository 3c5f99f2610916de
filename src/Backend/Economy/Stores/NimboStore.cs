namespace Nimbo;

public class NimboStoreCustomData : NimboBaseCustomData;

public class NimboStoreItemCustomData : NimboBaseCustomData;

/// <summary>A store's name and description, without its items.</summary>
public class NimboStoreTitle : ICustomData<NimboStoreCustomData>
{
    public string ID = "";
    public string DisplayName = "";
    public string Description = "";
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public T? GetCustomData<T>()
        where T : NimboStoreCustomData => CustomData.Read<T>(CustomRawData);
}

/// <summary>A store: catalog items with their own prices and purchase limits.</summary>
public sealed class NimboStore : NimboStoreTitle
{
    public List<NimboStoreItem> Items = [];
}

/// <summary>An item in a store.</summary>
public class NimboStoreItem : ICustomData<NimboStoreItemCustomData>
{
    public string ItemID = "";
    public string StoreID = "";
    public string DisplayName = "";
    public string Description = "";
    public bool HasQuantityLimit;
    public StoreLimitationInfo? Limitation;

    /// <summary>Discounts in percent, by currency code.</summary>
    public Dictionary<string, int>? Discounts;

    /// <summary>Prices by currency code. "RM" is real money, in cents.</summary>
    public Dictionary<string, uint>? Prices;

    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public T? GetCustomData<T>()
        where T : NimboStoreItemCustomData => CustomData.Read<T>(CustomRawData);

    public bool HasDiscount(string code) => Discounts?.ContainsKey(code) == true;

    public int GetDiscount(string code) => Discounts?.GetValueOrDefault(code) ?? 0;
}

/// <summary>A special offer. It may end after a limited time.</summary>
public sealed class NimboSpecialOffer : NimboStoreItem
{
    /// <summary>Identifies one run of the offer.</summary>
    public string OfferInstanceID = "";

    public bool HasTimeLimit;
    public int Duration;
    public DateTime? OfferEndDate;
}

/// <summary>Purchase limit of a store item: how many the player can still buy, and when the limit resets.</summary>
public sealed class StoreLimitationInfo
{
    public DatePeriod LimitPeriod;
    public int MaxQuantity;
    public int LeftQuantity;
    public DateTime? ResetLimitDate;
}
