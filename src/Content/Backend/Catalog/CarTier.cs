namespace ZarnContent;

/// <summary>
/// A class of cars, defined by its minimum rating, with the pay for a won race and the price range of its cars. The prices of parts and
/// upgrades, and the pay for parking, are based on the pay for a win.
/// </summary>
public sealed record CarTier(string Letter, int MinRating, int WinPays, int FirstPrice, int LastPrice)
{
    public static readonly IReadOnlyList<CarTier> All =
    [
        new("D", 0, 2000, 1000, 5000),
        new("C", 2270, 4000, 15000, 25500),
        new("B", 2640, 7000, 27500, 47000),
        new("A", 3540, 9500, 49000, 57000),
        new("S", 3900, 12500, 59000, 66000),
        new("GT", 4400, 14000, 68000, 96000),
    ];

    /// <summary>Rating of the slowest car.</summary>
    const int SlowestRating = 1000;

    /// <summary>Upper limit of the last class, above all existing cars.</summary>
    const int MaxRating = 5000;

    public static CarTier Of(int rating) => All.Last(one => one.MinRating <= rating);

    /// <summary>Returns the price of a car with this rating. It rises within each class.</summary>
    public static uint PriceOf(int rating)
    {
        var tier = Of(rating);
        var from = Math.Max(tier.MinRating, SlowestRating);
        var to = All.FirstOrDefault(one => one.MinRating > tier.MinRating)?.MinRating ?? MaxRating;
        var progress = Math.Clamp((rating - from) / (double)(to - from), 0.0, 1.0);
        return Rounded(tier.FirstPrice + (tier.LastPrice - tier.FirstPrice) * progress);
    }

    /// <summary>Returns a share of the pay for a win, rounded like a price.</summary>
    public uint ShareOfWin(float share) => Rounded(WinPays * share);

    /// <summary>Rounds to two significant digits.</summary>
    public static uint Rounded(double price)
    {
        if (price < 1)
            return 0;
        var unit = Math.Pow(10, Math.Max(0, Math.Floor(Math.Log10(price)) - 1));
        return (uint)(Math.Round(price / unit) * unit);
    }
}
