using Nimbo;

namespace ZarnContent;

/// <summary>Makes entries of the catalogue "NimboItems".</summary>
static class CatalogEntry
{
    static readonly string Worn = JsonPlugin.ToJson(new NimboDefaultData { IsEquippable = true });
    static readonly string Given = JsonPlugin.ToJson(new NimboDefaultData { IsTradable = true });

    /// <summary>Something to put on a car or a person.</summary>
    public static CatalogItem Wearable(string id, string name, string category, string description, uint cash) =>
        Make(id, name, category, description, Price(cash), nameof(NimboDefaultData), Worn);

    /// <summary>Something to collect and use up, which players may also give to each other.</summary>
    public static CatalogItem Thing(string id, string name, string category, string description, uint cash)
    {
        var item = Make(id, name, category, description, Price(cash), nameof(NimboDefaultData), Given);
        item.IsTradable = true;
        return item;
    }

    public static CatalogItem WithData(
        string id,
        string name,
        string category,
        string description,
        Dictionary<string, uint> prices,
        NimboItemCustomData data
    ) => Make(id, name, category, description, prices, data.GetType().Name, JsonPlugin.ToJson(data));

    static CatalogItem Make(
        string id,
        string name,
        string category,
        string description,
        Dictionary<string, uint> prices,
        string dataClass,
        string data
    ) =>
        new()
        {
            ItemId = id,
            DisplayName = name,
            Description = description,
            Tags = [category],
            VirtualCurrencyPrices = prices,
            ItemClass = dataClass,
            CustomData = data,
        };

    static Dictionary<string, uint> Price(uint cash) => cash > 0 ? new() { ["CR"] = cash } : [];
}
