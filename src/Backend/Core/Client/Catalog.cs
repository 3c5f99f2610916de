namespace Nimbo;

public sealed class GetCatalogItemsRequest
{
    public string CatalogVersion = "";
}

public sealed class GetCatalogItemsResult
{
    public List<CatalogItem> Catalog = [];

    /// <summary>The entries converted to items, if that was done in advance.</summary>
    internal ParsedCatalog? Parsed;
}

/// <summary>A catalog entry, as stored by the service. An entry with a bundle is a pack, and one with a container is a lootbox.</summary>
public sealed class CatalogItem
{
    public string ItemId = "";
    public string CatalogVersion = "";
    public string DisplayName = "";
    public string Description = "";
    public List<string>? Tags;
    public string ItemImageUrl = "";
    public string ItemClass = "";

    /// <summary>Compressed or plain JSON.</summary>
    public string? CustomData;

    public Dictionary<string, uint>? VirtualCurrencyPrices;
    public bool IsStackable;
    public bool IsTradable;
    public CatalogItemConsumableInfo? Consumable;
    public CatalogItemBundleInfo? Bundle;
    public CatalogItemContainerInfo? Container;
}

public sealed class CatalogItemConsumableInfo
{
    public uint? UsageCount;

    /// <summary>In seconds.</summary>
    public uint? UsagePeriod;
}

public sealed class CatalogItemBundleInfo
{
    public List<string>? BundledItems;
    public Dictionary<string, uint>? BundledVirtualCurrencies;
}

public sealed class CatalogItemContainerInfo
{
    public List<string>? ResultTableContents;
    public Dictionary<string, uint>? VirtualCurrencyContents;
}
