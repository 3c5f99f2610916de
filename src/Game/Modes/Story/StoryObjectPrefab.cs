using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

/// <summary>A mission's place in the world, with what it pays.</summary>
public sealed class StoryObjectPrefab : Component
{
    public sealed class StoryClass
    {
        public GPRewardClass[] easyReward = [], mediumReward = [], hardReward = [];
        public GPBonusRewardClass[] bonusEasyReward = [], bonusMediumReward = [], bonusHardReward = [];

        /// <param name="difficulty">0 is easy, 2 hard; any other pays nothing.</param>
        public GPRewardClass[] RewardsOf(int difficulty) => difficulty switch
        {
            0 => easyReward,
            1 => mediumReward,
            2 => hardReward,
            _ => [],
        };

        public GPBonusRewardClass[] BonusesOf(int difficulty) => difficulty switch
        {
            0 => bonusEasyReward,
            1 => bonusMediumReward,
            2 => bonusHardReward,
            _ => [],
        };
    }

    [Authored] public StoryClass storyClass = new();
}
