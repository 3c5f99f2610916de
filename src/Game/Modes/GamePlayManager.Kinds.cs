namespace ZarnStudios;

public sealed partial class GamePlayManager
{
    public enum GameModeEnum
    {
        openworld = 0,
        story = 1,
        race = 2,
        parking = 3,
        custom = 4,
        onlineRoom = 5,
        onlineRace = 6,
    }

    /// <summary>One row of a reward table.</summary>
    public sealed class GPRewardClass
    {
        public string rewardTypeSTR = "";
        public int rewardCount;
    }

    /// <summary>One row of a bonus table.</summary>
    public sealed class GPBonusRewardClass
    {
        public string rewardBonusTypeSTR = "";
        public int rewardBonusCount;
        public int bonusPercent = 100;
    }
}
