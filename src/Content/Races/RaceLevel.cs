using static ZarnStudios.GamePlayManager;

namespace ZarnContent;

/// <summary>How hard a race is, and for which cars; so what it pays, by the one table of the career's money.</summary>
sealed record RaceLevel(string Name, int Experience, int Gold, CarTier Tier)
{
    /// <summary>A new class asks for a few upgrades first, or the best cars of the one below would earn its money.</summary>
    const int MorePoints = 200;

    /// <summary>Shares of a win, by place.</summary>
    static readonly float[] Shares = [1f, 0.4f, 0.2f, 0.1f];

    /// <summary>Percent that the bonus is drawn with, and its part of a win.</summary>
    const int BonusChance = 30;
    const float BonusPart = 0.25f;

    /// <summary>The class whose rating a race asks for is a letter: easy ones go from D to C, medium ones to A, hard ones to GT.</summary>
    public static RaceLevel Easy(string letter) => new("Easy", 60, 1, TierOf(letter));

    public static RaceLevel Medium(string letter) => new("Medium", 110, 2, TierOf(letter));

    public static RaceLevel Hard(string letter) => new("Hard", 180, 4, TierOf(letter));

    static CarTier TierOf(string letter) => CarTier.All.First(tier => tier.Letter == letter);

    public int RequiredPoints => Tier.FromRating > 0 ? Tier.FromRating + MorePoints : 0;

    /// <summary>Cash first, experience third: the pages of the career read them so.</summary>
    public GPRewardClass[][] Rewards =>
        [
            .. Shares.Select(share =>
                (GPRewardClass[])
                    [Row("CR", Tier.PartOfWin(share)), Row("GD", (uint)MathF.Ceiling(Gold * share)), Row("XP", (uint)(Experience * share))]
            ),
        ];

    public GPBonusRewardClass[][] BonusRewards =>
        [
            .. Shares.Select(share =>
                (GPBonusRewardClass[])
                    [
                        new()
                        {
                            rewardBonusTypeSTR = "CR",
                            rewardBonusCount = (int)Tier.PartOfWin(share * BonusPart),
                            bonusPercent = BonusChance,
                        },
                    ]
            ),
        ];

    static GPRewardClass Row(string kind, uint count) => new() { rewardTypeSTR = kind, rewardCount = (int)count };
}
