using Nimbo;

namespace ZarnContent;

/// <summary>The daily prize wheel. The weights add up to 100.</summary>
static class Roulette
{
    public const int SpinsPerDay = 3;

    /// <summary>A sector that gives an item has the item's ID, and therefore its icon.</summary>
    static readonly (string Id, string Name, int Weight, RewardObject Reward)[] Table =
    [
        ("spin_cash_400", "400 Cash", 35, Reward.Cash(400)),
        ("c_boost_2x", "2x Cash", 1, Reward.Items("c_boost_2x")),
        ("spin_gold_2", "2 Gold", 20, Reward.Gold(2)),
        ("xp_boost_5x", "5x XP", 6, Reward.Items("xp_boost_5x")),
        ("spin_cash_1000", "1,000 Cash", 18, Reward.Cash(1000)),
        ("xp_boost_2x", "2x XP", 10, Reward.Items("xp_boost_2x")),
        ("spin_gold_15", "15 Gold", 7, Reward.Gold(15)),
        ("spin_gem_1", "1 Gem", 3, Reward.Gems(1)),
    ];

    public static RouletteTable Make() =>
        new()
        {
            Positions =
            [
                .. Table.Select(one => new RoulettePosition
                {
                    ID = one.Id,
                    DisplayName = one.Name,
                    Weight = one.Weight,
                    Reward = one.Reward,
                }),
            ],
        };
}
