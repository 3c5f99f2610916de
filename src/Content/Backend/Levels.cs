using Nimbo;

namespace ZarnContent;

/// <summary>The players' levels: each needs a little more experience than the one before, every fifth gives gems.</summary>
static class Levels
{
    const int Count = 60;
    const int FirstStep = 100;
    const int StepGrowth = 40;

    public static ProfileLevelTable Make()
    {
        var table = new ProfileLevelTable();
        var experience = 0;
        for (var level = 1; level <= Count; level++)
        {
            table.AddLevelDetail(new() { Expirience = experience, Reward = level == 1 ? null : new() { BundledVirtualCurrencies = RewardOf(level) } });
            experience += FirstStep + (level - 1) * StepGrowth;
        }
        return table;
    }

    static Dictionary<string, uint> RewardOf(int level)
    {
        var money = new Dictionary<string, uint> { ["GD"] = (uint)(150 + level * 25) };
        if (level % 5 == 0) money["UQ"] = 5;
        return money;
    }
}
