namespace ZarnContent;

/// <summary>
/// A class of cars, from its rating on, and the money in it: what a won race pays and how many wins buy a car. Prices
/// follow from it, so races must pay by it too.
/// </summary>
public sealed record CarTier(string Letter, int FromRating, int WinPays, int WinsForCar)
{
    public static readonly IReadOnlyList<CarTier> All =
    [
        new("D", 0, 2000, 2),
        new("C", 220, 3000, 4),
        new("B", 310, 4500, 6),
        new("A", 395, 7000, 8),
        new("S", 500, 12000, 10),
        new("GT", 700, 20000, 15),
    ];

    public static CarTier Of(int rating) => All.Last(one => one.FromRating <= rating);

    /// <summary>Part of a win, rounded to a price tag.</summary>
    public uint PartOfWin(float part) => Rounded(WinPays * part);

    /// <summary>To two leading digits.</summary>
    public static uint Rounded(double price)
    {
        if (price < 1) return 0;
        var unit = Math.Pow(10, Math.Max(0, Math.Floor(Math.Log10(price)) - 1));
        return (uint)(Math.Round(price / unit) * unit);
    }
}
