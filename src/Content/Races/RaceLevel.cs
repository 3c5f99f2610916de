using static ZarnStudios.GamePlayManager;

namespace ZarnContent;

/// <summary>How hard a race is, and so what it pays: by the one table of the career's money.</summary>
sealed record RaceLevel(string Name, CarTier Tier, int Experience, int Gold, int RequiredPoints)
{
    /// <summary>Of a win, by place.</summary>
    static readonly float[] Shares = [1f, 0.5f, 0.3f, 0.15f];
    /// <summary>Percent that the bonus is drawn with, and its part of a win.</summary>
    const int BonusChance = 30;
    const float BonusPart = 0.25f;

    public static readonly RaceLevel Easy = new("Easy", CarTier.All[0], 60, 10, 0), Medium = new("Medium", CarTier.All[2], 110, 20, 220),
        Hard = new("Hard", CarTier.All[3], 180, 40, 395);

    public static readonly RaceLevel[] All = [Easy, Medium, Hard];

    /// <summary>Cash first, experience third: the pages of the career read them so.</summary>
    public GPRewardClass[][] Rewards => [.. Shares.Select(share => (GPRewardClass[])
    [
        Row("CR", Tier.PartOfWin(share)),
        Row("GD", (uint)MathF.Ceiling(Gold * share)),
        Row("XP", (uint)(Experience * share)),
    ])];

    public GPBonusRewardClass[][] BonusRewards => [.. Shares.Select(share => (GPBonusRewardClass[])
    [
        new() { rewardBonusTypeSTR = "CR", rewardBonusCount = (int)Tier.PartOfWin(share * BonusPart), bonusPercent = BonusChance },
    ])];

    static GPRewardClass Row(string kind, uint count) => new() { rewardTypeSTR = kind, rewardCount = (int)count };
}
