namespace Nimbo;

public class NimboCurrencyPackCustomData : NimboBaseCustomData;

/// <summary>An offer of the currency catalogue that grants money.</summary>
public sealed class NimboCurrencyPack(CatalogItem entry)
{
    public string ID = entry.ItemId;
    public string DisplayName = entry.DisplayName;
    public string Description = entry.Description;

    /// <summary>"4.99$"; empty when it isn't sold for real money.</summary>
    public string PriceTitle = PlayfabUtils.GetRMPriceString(entry);
    public string ExternalURL = entry.ItemImageUrl;

    /// <summary>Names the class of the custom data.</summary>
    public string ItemClass = entry.ItemClass;
    public Dictionary<string, NimboCurrency> Currencies = entry.Bundle is { } bundle ? PlayfabUtils.GetNimboCurrencies(bundle) : [];
    public string? CustomData = entry.CustomData;
    public CatalogItem Detail = entry;

    /// <summary>The entry's first tag, or empty.</summary>
    public string Tag => PlayfabUtils.GetCategory(Detail);

    public T? GetCustomData<T>()
        where T : NimboCurrencyPackCustomData => Nimbo.CustomData.Read<T>(CustomData);

    /// <summary>The fields of the pack's own class; empty when its class isn't known or its data isn't packed.</summary>
    public Dictionary<string, object?> GetCustomDataAsDictionary() =>
        CustomData is not null
        && Compressor.LooksPacked(CustomData)
        && Nimbo.CustomData.ClassOf(ItemClass) is { } type
        && Nimbo.CustomData.Read(CustomData, type) is { } record
            ? Nimbo.CustomData.ToDictionary(record, without: typeof(NimboCurrencyPackCustomData))
            : [];
}
