namespace Nimbo;

/// <summary>An item that a player owns, as stored by the service.</summary>
public sealed class ItemInstance
{
    public string ItemId = "";
    public string ItemInstanceId = "";
    public string CatalogVersion = "";
    public string DisplayName = "";
    public string ItemClass = "";
    public DateTime? Expiration;
    public DateTime? PurchaseDate;
    public int? RemainingUses;
    public uint UnitPrice;
    public string UnitCurrency = "";
    public Dictionary<string, string>? CustomData;
}

public sealed class PurchaseItemRequest
{
    public string ItemId = "";
    public string VirtualCurrency = "";
    public int Price;
    public string CatalogVersion = "";
    public string? StoreId;
}

public sealed class PurchaseItemResult
{
    public List<ItemInstance> Items = [];
}
