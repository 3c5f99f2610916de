using Nimbo;

namespace ZarnContent;

/// <summary>The catalogue "NimboCurrency": money for real money, in cents.</summary>
static class CurrencyPacks
{
    static readonly (string Id, string Name, string Tag, string Code, uint Amount, uint Cents)[] Table =
    [
        ("gold_45", "Pouch of Gold", "gold", "GD", 45, 199), ("gold_110", "Bag of Gold", "gold", "GD", 110, 499),
        ("gold_250", "Case of Gold", "gold", "GD", 250, 999), ("gold_550", "Chest of Gold", "gold", "GD", 550, 1999),
        ("gold_850", "Vault of Gold", "gold", "GD", 850, 2999), ("gold_1500", "Bank of Gold", "gold", "GD", 1500, 4999),
        ("cash_125000", "Wad of Cash", "cash", "CR", 125000, 199), ("cash_250000", "Bag of Cash", "cash", "CR", 250000, 499),
        ("cash_625000", "Case of Cash", "cash", "CR", 625000, 999),
        ("unique_8", "Handful of Gems", "unique", "UQ", 8, 499), ("unique_15", "Bag of Gems", "unique", "UQ", 15, 999),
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
