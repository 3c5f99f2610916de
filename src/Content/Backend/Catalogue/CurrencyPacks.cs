using Nimbo;

namespace ZarnContent;

/// <summary>The catalogue "NimboCurrency": money for real money, in cents.</summary>
static class CurrencyPacks
{
    static readonly (string Id, string Name, string Tag, string Code, uint Amount, uint Cents)[] Table =
    [
        ("gold_800", "Pouch of Gold", "gold", "GD", 800, 199), ("gold_2200", "Bag of Gold", "gold", "GD", 2200, 499),
            ("gold_5000", "Case of Gold", "gold", "GD", 5000, 999),
        ("gold_12000", "Chest of Gold", "gold", "GD", 12000, 1999), ("gold_35000", "Vault of Gold", "gold", "GD", 35000, 4999),
            ("gold_80000", "Bank of Gold", "gold", "GD", 80000, 9999),
        ("cash_20000", "Wad of Cash", "cash", "CR", 20000, 199), ("cash_60000", "Bag of Cash", "cash", "CR", 60000, 499),
            ("cash_150000", "Case of Cash", "cash", "CR", 150000, 999),
        ("unique_30", "Handful of Gems", "unique", "UQ", 30, 499), ("unique_80", "Bag of Gems", "unique", "UQ", 80, 999),
    ];

    public static List<CatalogItem> Make() => [.. Table.Select(pack => new CatalogItem
    {
        ItemId = pack.Id,
        DisplayName = pack.Name,
        Description = $"{pack.Amount} {pack.Code}",
        Tags = [pack.Tag],
        VirtualCurrencyPrices = new() { ["RM"] = pack.Cents },
        Bundle = new() { BundledVirtualCurrencies = new() { [pack.Code] = pack.Amount } },
    })];
}
