namespace ZarnContent;

/// <summary>
/// A class of cars, from its rating on, and the money in it: what a won race pays, and what its first and its last car
/// cost. Everything else that is bought or earned follows from it.
/// </summary>
public sealed record CarTier(string Letter, int FromRating, int WinPays, int FirstPrice, int LastPrice)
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

    /// <summary>The slowest car there is, and the quickest that one can think of.</summary>
    const int LeastRating = 1000,
        MostRating = 5000;

    public static CarTier Of(int rating) => All.Last(one => one.FromRating <= rating);

    /// <summary>What a car of this rating costs: within a class it grows with it.</summary>
    public static uint PriceOf(int rating)
    {
        var tier = Of(rating);
        var from = Math.Max(tier.FromRating, LeastRating);
        var to = All.FirstOrDefault(one => one.FromRating > tier.FromRating)?.FromRating ?? MostRating;
        var place = Math.Clamp((rating - from) / (double)(to - from), 0.0, 1.0);
        return Rounded(tier.FirstPrice + (tier.LastPrice - tier.FirstPrice) * place);
    }

    /// <summary>Part of a win, rounded to a price tag.</summary>
    public uint PartOfWin(float part) => Rounded(WinPays * part);

    /// <summary>To two leading digits.</summary>
    public static uint Rounded(double price)
    {
        if (price < 1)
            return 0;
        var unit = Math.Pow(10, Math.Max(0, Math.Floor(Math.Log10(price)) - 1));
        return (uint)(Math.Round(price / unit) * unit);
    }
}
