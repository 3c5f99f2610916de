using Nimbo;
using ZarnServices;

namespace ZarnContent;

/// <summary>Boosters, which multiply what the player earns for a limited time.</summary>
static class BoosterItems
{
    const string Main = "mainreward";
    const string Spin = "spinreward";
    const string Experience = BoosterEffect.Experience;

    /// <summary>The booster that the player gets in the garage for watching an ad.</summary>
    public const string ForAdvert = "m_c_boost_2x";

    static readonly (string Id, string Category, string Name, string Code, int Factor, uint Minutes)[] Table =
    [
        (ForAdvert, Main, "2x Cash", "CR", 2, 30),
        ("m_xp_boost_2x", Main, "2x XP", Experience, 2, 30),
        ("m_up_boost_2x", Main, "2x Unique", "UQ", 2, 30),
        ("up_boost_10x", Spin, "10x Unique", "UQ", 10, 10),
        ("c_boost_5x", Spin, "5x Cash", "CR", 5, 10),
        ("c_boost_3x", Spin, "3x Cash", "CR", 3, 20),
        ("xp_boost_5x", Spin, "5x XP", Experience, 5, 10),
        ("xp_boost_2x", Spin, "2x XP", Experience, 2, 60),
        ("c_boost_2x", Spin, "2x Cash", "CR", 2, 60),
    ];

    public static Dictionary<string, BoosterEffect> Effects =>
        Table.ToDictionary(booster => booster.Id, booster => new BoosterEffect(booster.Code, booster.Factor));

    /// <summary>Price of each upgrade, in gold, for boosters won on the wheel. Each upgrade raises the multiplier by one.</summary>
    static readonly uint[] LevelGold = [8, 15];

    public static NimboItemUpgradesContainer Levels =>
        new()
        {
            Upgrades = Table
                .Where(booster => booster.Category == Spin)
                .ToDictionary(
                    booster => booster.Id,
                    booster =>
                        Enumerable
                            .Range(0, LevelGold.Length + 1)
                            .Select(level => new NimboItemUpgradeState
                            {
                                CurrencyDependecies = level == 0 ? null : new() { ["GD"] = LevelGold[level - 1] },
                                CustomDataClassName = nameof(BoosterLevelData),
                                CustomRawData = JsonPlugin.ToJson(new BoosterLevelData { Factor = booster.Factor + level }),
                            })
                            .ToList()
                ),
        };

    public static IEnumerable<CatalogItem> Make() =>
        Table.Select(booster =>
        {
            var item = CatalogEntry.Tradable(booster.Id, booster.Name, booster.Category, $"For {booster.Minutes} minutes", 0);
            item.Consumable = new() { UsagePeriod = booster.Minutes * 60 };
            return item;
        });
}
