namespace Nimbo;

public sealed class GetCatalogItemsRequest
{
    public string CatalogVersion = "";
}

public sealed class GetCatalogItemsResult
{
    public List<CatalogItem> Catalog = [];

    /// <summary>Its entries as items, where they were made ahead.</summary>
    internal ParsedCatalog? Parsed;
}

/// <summary>An entry of a catalogue, as the service keeps it. With a bundle it is a pack, with a container a lootbox.</summary>
public sealed class CatalogItem
{
    public string ItemId = "";
    public string CatalogVersion = "";
    public string DisplayName = "";
    public string Description = "";
    public List<string>? Tags;
    public string ItemImageUrl = "";
    public string ItemClass = "";

    /// <summary>Packed or plain JSON.</summary>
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

    /// <summary>Seconds.</summary>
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
