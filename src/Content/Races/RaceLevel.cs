using static ZarnStudios.GamePlayManager;

namespace ZarnContent;

/// <summary>Difficulty and car class of a race. Its cash rewards follow from the class (<see cref="CarTier"/>).</summary>
sealed record RaceLevel(string Name, int Experience, int Gold, CarTier Tier)
{
    /// <summary>
    /// Points that a race requires above the minimum rating of its class. Otherwise, the best cars of the class below would need hardly any
    /// upgrades to earn this class's money.
    /// </summary>
    const int ExtraPoints = 200;

    /// <summary>Reward for each finishing position, as a share of the winner's.</summary>
    static readonly float[] Shares = [1f, 0.4f, 0.2f, 0.1f];

    /// <summary>Chance of a bonus, in percent.</summary>
    const int BonusChance = 30;

    /// <summary>Bonus as a share of the cash reward.</summary>
    const float BonusShare = 0.25f;

    /// <param name="letter">Letter of the car class whose rating the race requires.</param>
    public static RaceLevel Easy(string letter) => new("Easy", 60, 1, TierOf(letter));

    public static RaceLevel Medium(string letter) => new("Medium", 110, 2, TierOf(letter));

    public static RaceLevel Hard(string letter) => new("Hard", 180, 4, TierOf(letter));

    static CarTier TierOf(string letter) => CarTier.All.First(tier => tier.Letter == letter);

    public int RequiredPoints => Tier.MinRating > 0 ? Tier.MinRating + ExtraPoints : 0;

    /// <summary>Cash first, experience third: the career pages rely on this order.</summary>
    public GPRewardClass[][] Rewards =>
        [
            .. Shares.Select(share =>
                (GPRewardClass[])
                    [Row("CR", Tier.ShareOfWin(share)), Row("GD", (uint)MathF.Ceiling(Gold * share)), Row("XP", (uint)(Experience * share))]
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
                            rewardBonusCount = (int)Tier.ShareOfWin(share * BonusShare),
                            bonusPercent = BonusChance,
                        },
                    ]
            ),
        ];

    static GPRewardClass Row(string kind, uint count) => new() { rewardTypeSTR = kind, rewardCount = (int)count };
}
