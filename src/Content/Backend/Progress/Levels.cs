using Nimbo;

namespace ZarnContent;

/// <summary>
/// The player levels. Each needs a little more experience than the one before, and every fifth is a milestone with a gift.
/// </summary>
static class Levels
{
    const int Count = 60;
    const int FirstStep = 100;
    const int StepGrowth = 40;
    const int Milestone = 5;

    /// <summary>Gifts for the milestones, in order. After the last one, the list starts over.</summary>
    static readonly (string Item, int Count)[] MilestoneGifts =
    [
        ("eng21", 3),
        ("tr21", 3),
        ("dress_2", 1),
        ("shoe_2", 1),
        ("exh31", 3),
        ("gr31", 3),
        ("nr31", 3),
        ("eng41", 4),
        ("tr41", 4),
        ("exh51", 4),
        ("gr51", 4),
        ("eng61", 5),
    ];

    public static ProfileLevelTable Make(Gifts gifts)
    {
        var table = new ProfileLevelTable();
        var experience = 0;
        for (var level = 1; level <= Count; level++)
        {
            table.AddLevelDetail(new() { Expirience = experience, Reward = level == 1 ? null : RewardOf(level, gifts) });
            experience += FirstStep + (level - 1) * StepGrowth;
        }
        return table;
    }

    /// <summary>Milestones give only an item; the levels between them give money.</summary>
    static RewardObject RewardOf(int level, Gifts gifts)
    {
        if (level % Milestone != 0)
        {
            var money = Reward.Cash((uint)(200 + level * 60)).And(Reward.Gold(2));
            return level % Milestone == 1 ? money.And(Reward.Gems(4)) : money;
        }
        var (item, count) = MilestoneGifts[(level / Milestone - 1) % MilestoneGifts.Length];
        return gifts.RewardOf(item, count);
    }
}
