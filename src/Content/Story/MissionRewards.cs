using static ZarnStudios.GamePlayManager;

namespace ZarnContent;

/// <summary>Winning a mission pays as much as winning a race: in class D on easy, C on medium, and B on hard.</summary>
static class MissionRewards
{
    static readonly RaceLevel[] levels = [RaceLevel.Easy("D"), RaceLevel.Medium("C"), RaceLevel.Hard("B")];

    /// <summary>Cash first, then experience: the story page relies on this order.</summary>
    public static GPRewardClass[] Of(int difficulty) =>
        levels[difficulty].Rewards[0] is [var cash, var gold, var experience] ? [cash, experience, gold] : [];

    public static GPBonusRewardClass[] BonusOf(int difficulty) => levels[difficulty].BonusRewards[0];
}
