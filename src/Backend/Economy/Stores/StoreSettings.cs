namespace Nimbo;

// Settings of the stores on the backend.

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

    public T? GetCustomData<T>()
        where T : NimboStoreCustomData => CustomData.Read<T>(CustomRawData);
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

    public T? GetCustomData<T>()
        where T : NimboStoreItemCustomData => CustomData.Read<T>(CustomRawData);
}
