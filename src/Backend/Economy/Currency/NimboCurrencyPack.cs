namespace Nimbo;

public class NimboCurrencyPackCustomData : NimboBaseCustomData;

/// <summary>An offer of the currency catalog that grants money.</summary>
public sealed class NimboCurrencyPack(CatalogItem entry)
{
    public string ID = entry.ItemId;
    public string DisplayName = entry.DisplayName;
    public string Description = entry.Description;

    /// <summary>A text like "4.99$", or an empty string if the pack isn't sold for real money.</summary>
    public string PriceTitle = PlayfabUtils.GetRMPriceString(entry);

    public string ExternalURL = entry.ItemImageUrl;

    /// <summary>Name of the custom-data class.</summary>
    public string ItemClass = entry.ItemClass;

    public Dictionary<string, NimboCurrency> Currencies = entry.Bundle is { } bundle ? PlayfabUtils.GetNimboCurrencies(bundle) : [];
    public string? CustomData = entry.CustomData;
    public CatalogItem Detail = entry;

    /// <summary>First tag of the catalog entry, or an empty string.</summary>
    public string Tag => PlayfabUtils.GetCategory(Detail);

    public T? GetCustomData<T>()
        where T : NimboCurrencyPackCustomData => Nimbo.CustomData.Read<T>(CustomData);

    /// <summary>Returns the fields declared by the pack's own class. Empty if the class is unknown or the data isn't compressed.</summary>
    public Dictionary<string, object?> GetCustomDataAsDictionary() =>
        CustomData is not null
        && Compressor.LooksCompressed(CustomData)
        && Nimbo.CustomData.ClassOf(ItemClass) is { } type
        && Nimbo.CustomData.Read(CustomData, type) is { } record
            ? Nimbo.CustomData.ToDictionary(record, without: typeof(NimboCurrencyPackCustomData))
            : [];
}
