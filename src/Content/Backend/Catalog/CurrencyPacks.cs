using Nimbo;

namespace ZarnContent;

/// <summary>
/// The catalog "NimboCurrency": packs of cash, gold, and gems, sold for real money. Their IDs are those of the purchase service.
/// </summary>
static class CurrencyPacks
{
    static readonly (string Tag, string Word, string Code, (string Name, uint Price, uint Amount)[] Packs)[] Table =
    [
        (
            "cash",
            "cash",
            "CR",
            [
                ("Wad of Cash", 2, 125000),
                ("Bag of Cash", 5, 250000),
                ("Case of Cash", 10, 625000),
                ("Chest of Cash", 20, 1250000),
                ("Vault of Cash", 30, 2500000),
                ("Bank of Cash", 50, 4250000),
            ]
        ),
        (
            "gold",
            "gold",
            "GD",
            [
                ("Pouch of Gold", 2, 45),
                ("Bag of Gold", 5, 110),
                ("Case of Gold", 10, 250),
                ("Chest of Gold", 20, 550),
                ("Vault of Gold", 30, 850),
                ("Bank of Gold", 50, 1500),
            ]
        ),
        (
            "unique",
            "uniq",
            "UQ",
            [
                ("Handful of Gems", 5, 8),
                ("Bag of Gems", 10, 15),
                ("Case of Gems", 20, 30),
                ("Chest of Gems", 30, 50),
                ("Vault of Gems", 50, 60),
                ("Bank of Gems", 70, 100),
            ]
        ),
    ];

    public static List<CatalogItem> Make() =>
        [
            .. from kind in Table
            from pack in kind.Packs
            select new CatalogItem
            {
                ItemId = $"zarn_{kind.Word}_{pack.Price}",
                DisplayName = pack.Name,
                Description = $"{pack.Amount} {kind.Code}",
                Tags = [kind.Tag],
                VirtualCurrencyPrices = new() { ["RM"] = pack.Price * 100 - 1 },
                Bundle = new() { BundledVirtualCurrencies = new() { [kind.Code] = pack.Amount } },
            },
        ];
}
