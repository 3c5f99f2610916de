using Nimbo;

namespace ZarnContent;

/// <summary>Creates entries of the catalog "NimboItems".</summary>
static class CatalogEntry
{
    static readonly string WearableData = JsonPlugin.ToJson(new NimboDefaultData { IsEquippable = true });
    static readonly string TradableData = JsonPlugin.ToJson(new NimboDefaultData { IsTradable = true });

    /// <summary>Creates an item to put on a car or a character.</summary>
    public static CatalogItem Wearable(string id, string name, string category, string description, uint cash) =>
        Make(id, name, category, description, Price(cash), nameof(NimboDefaultData), WearableData);

    /// <summary>Creates an item that the player collects and uses up, or gives to another player.</summary>
    public static CatalogItem Tradable(string id, string name, string category, string description, uint cash)
    {
        var item = Make(id, name, category, description, Price(cash), nameof(NimboDefaultData), TradableData);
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
