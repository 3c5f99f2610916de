using Nimbo;

namespace ZarnContent;

/// <summary>Permanent achievements, each in tiers.</summary>
static class Achievements
{
    static readonly (
        string Id,
        string Title,
        string Description,
        Sprite Icon,
        int FromLevel,
        (int Steps, RewardObject Reward)[] Tiers
    )[] Table =
    [
        ("wins", "On the Podium", "Races won", Icons.Trophy, 0, [(10, Reward.Cash(1000)), (50, Reward.Gold(40)), (200, Reward.Gems(15))]),
        ("stories", "Action Hero", "Missions completed", Icons.Star, 0, [(3, Reward.Cash(1000)), (15, Reward.Gold(40))]),
        ("recipes", "Inventor", "Recipes collected", Icons.Wrench, 0, [(2, Reward.Cash(600)), (10, Reward.Gold(30))]),
        ("parking", "Steady Hands", "Parking stages played", Icons.Pin, 0, [(5, Reward.Cash(600)), (25, Reward.Gold(30))]),
        ("cars", "Collector", "Cars owned", Icons.Car, 0, [(3, Reward.Cash(1500)), (10, Reward.Gold(60)), (24, Reward.Gems(40))]),
        ("upgrades", "Tuner", "Parts upgraded", Icons.Engine, 0, [(5, Reward.Cash(600)), (25, Reward.Gold(40)), (100, Reward.Gems(10))]),
        (
            "distance",
            "Long Way Home",
            "Kilometers driven",
            Icons.Speed,
            0,
            [(50, Reward.Cash(800)), (250, Reward.Gold(30)), (1000, Reward.Gems(10))]
        ),
        ("minutes", "Permanent Fixture", "Minutes played", Icons.Clock, 0, [(60, Reward.Cash(500)), (600, Reward.Gold(30))]),
        (
            "wardrobe",
            "Well Dressed",
            "Clothes collected",
            Icons.Bag,
            0,
            [(3, Reward.Cash(500)), (12, Reward.Items(RecipeItems.Of("dress_5")))]
        ),
        (
            "bodywork",
            "Body Shop",
            "Rims, bumpers, and other parts collected",
            Icons.Wheel,
            0,
            [(3, Reward.Cash(600)), (20, Reward.Gold(30))]
        ),
        ("paints", "Color Sense", "Paints collected", Icons.Brush, 0, [(3, Reward.Cash(400)), (15, Reward.Gold(20))]),
        ("boxes", "Curious", "Boxes collected", Icons.Gift, 5, [(5, Reward.Cash(800)), (30, Reward.Gold(40))]),
        ("boosters", "Full Throttle", "Boosters collected", Icons.Bolt, 10, [(5, Reward.Gold(15)), (25, Reward.Gems(10))]),
    ];

    public static IEnumerable<(string Id, Sprite? Icon)> AllIcons => Table.Select(static one => (one.Id, (Sprite?)one.Icon));

    /// <summary>Achievements and other goals that a task or a new item advances, by the task's ID or the item's category.</summary>
    public static Dictionary<string, string[]> GoalsOf
    {
        get
        {
            var goals = new Dictionary<string, string[]>
            {
                ["win2race"] = ["wins", "passwin", "clanwins"],
                ["complete2story"] = ["stories"],
                ["recipe"] = ["recipes"],
                ["parking3level"] = ["parking", "clanparking"],
                ["drive5km"] = ["passdrive", "distance", "clandrive"],
                ["play25min"] = ["minutes", "clanplay"],
                ["mainreward"] = ["boosters"],
                ["spinreward"] = ["boosters"],
                ["cars"] = ["cars"],
                ["upgrade"] = ["upgrades"],
                ["boxes"] = ["boxes"],
            };
            foreach (var look in CarLook.All)
                goals[look.Category] = [look.Part is null ? "paints" : "bodywork"];
            foreach (var category in CharacterItems.Categories.Except(["gen", "skin"]))
                goals[category] = ["wardrobe"];
            return goals;
        }
    }

    public static AchievementsData Make() =>
        new()
        {
            Tasks =
            [
                .. Table.Select(one => new NimboTask
                {
                    ID = one.Id,
                    Title = one.Title,
                    Description = one.Description,
                    Type = TaskType.TIERED,
                    Steps = one.Tiers[^1].Steps,
                    IsLockedByLevel = one.FromLevel > 0,
                    LockLevel = one.FromLevel,
                    TierList =
                    [
                        .. one.Tiers.Select(
                            (tier, i) =>
                                new TaskTier
                                {
                                    Index = i,
                                    StepsToComplete = tier.Steps,
                                    Reward = tier.Reward,
                                }
                        ),
                    ],
                }),
            ],
        };
}
