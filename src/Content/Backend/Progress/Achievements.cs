using Nimbo;

namespace ZarnContent;

/// <summary>Goals without an end date, each in tiers.</summary>
static class Achievements
{
    static readonly (string Id, string Title, string Description, (int Steps, RewardObject Reward)[] Tiers)[] Table =
    [
        ("wins", "On the Podium", "Win races", [(10, Reward.Cash(1000)), (50, Reward.Gold(40)), (200, Reward.Gems(15))]),
        ("stories", "Man of Action", "Complete stories", [(3, Reward.Cash(1000)), (15, Reward.Gold(40))]),
        ("parking", "Steady Hands", "Play parking levels", [(5, Reward.Cash(600)), (25, Reward.Gold(30))]),
        ("cars", "Collector", "Own cars", [(3, Reward.Cash(1500)), (10, Reward.Gold(60)), (24, Reward.Gems(40))]),
        ("upgrades", "Tuner", "Upgrade parts", [(5, Reward.Cash(600)), (25, Reward.Gold(40)), (100, Reward.Gems(10))]),
    ];

    /// <summary>What moves them, and the tasks of the pass: points of the daily tasks, cars got, parts raised.</summary>
    public static Dictionary<string, string[]> GoalsOf => new()
    {
        ["win2race"] = ["wins", "passwin", "clanwins"],
        ["complete2story"] = ["stories"],
        ["parking3level"] = ["parking", "clanparking"],
        ["drive5km"] = ["passdrive", "clandrive"],
        ["play25min"] = ["clanplay"],
        ["cars"] = ["cars"],
        ["upgrade"] = ["upgrades", "upgrade2parts", "upgrade10parts"],
    };

    public static AchievementsData Make() => new()
    {
        Tasks = [.. Table.Select(one => new NimboTask
        {
            ID = one.Id,
            Title = one.Title,
            Description = one.Description,
            Type = TaskType.TIERED,
            Steps = one.Tiers[^1].Steps,
            TierList = [.. one.Tiers.Select((tier, i) => new TaskTier { Index = i, StepsToComplete = tier.Steps, Reward = tier.Reward })],
        })],
    };
}
