namespace Nimbo;

/// <summary>Converts records of the service into the classes of the backend layer.</summary>
public static class PlayfabUtils
{
    const string RealMoney = "RM";
    const float CentsPerDollar = 100f;

    public static NimboInventoryItem ToNimboInventoryItem(ItemInstance instance) => new(instance, CatalogEntry(instance.ItemId));

    public static NimboLootboxInventoryItem ToNimboLootboxInventoryItem(ItemInstance instance) =>
        new(instance, CatalogEntry(instance.ItemId));

    public static NimboLootboxInventoryItem ToNimboLootboxInventoryItem(NimboInventoryItem item) =>
        ToNimboLootboxInventoryItem(item.PlayFabInstance);

    public static NimboItem ToNimboItem(CatalogItem entry, NimboItemRecipe? recipe, List<NimboItemUpgradeState>? upgrades) =>
        new(entry, recipe, upgrades);

    public static NimboItemPack ToNimboPack(CatalogItem entry) => new(entry);

    public static NimboLootbox ToNimboLootbox(CatalogItem entry, NimboLootboxTable lootboxTable) => new(entry, lootboxTable);

    public static bool IsItem(CatalogItem entry) => !IsPack(entry) && !IsLootbox(entry);

    public static bool IsPack(CatalogItem entry) => entry.Bundle is not null;

    public static bool IsLootbox(CatalogItem entry) => entry.Container is not null;

    public static bool IsConsumable(CatalogItem entry) => entry.Consumable?.UsageCount > 0;

    public static string GetCategory(CatalogItem entry) => entry.Tags is [var first, ..] ? first : "";

    /// <summary>Returns the currencies that the bundle grants.</summary>
    public static Dictionary<string, NimboCurrency> GetNimboCurrencies(CatalogItemBundleInfo bundle) =>
        (bundle.BundledVirtualCurrencies ?? []).ToDictionary(one => one.Key, one => NimboCurrency.Create(one.Key, one.Value));

    /// <summary>Returns a text like "4.99$", or an empty string for a price in game money.</summary>
    public static string GetRMPriceString(NimboPrice price) =>
        price.CurrencyID == RealMoney ? (price.CurrencyValue / CentsPerDollar).ToString("0.00", Localization.Culture) + "$" : "";

    public static string GetRMPriceString(CatalogItem entry) =>
        entry.VirtualCurrencyPrices?.TryGetValue(RealMoney, out var cents) == true ? CurrencyValueToString(RealMoney, (int)cents) : "";

    public static string CurrencyValueToString(string code, int value) =>
        code == RealMoney
            ? GetRMPriceString(new NimboPrice { CurrencyID = code, CurrencyValue = value })
            : PriceConvert.PriceConverterStore(value);

    static NimboBaseItem? CatalogEntry(string itemID) => NimboModule.Get<NimboItemsModule>().GetFromCache(itemID);
}
