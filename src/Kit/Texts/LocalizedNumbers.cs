using System.Numerics;

namespace ZarnKit;

/// <summary>Formats numbers and dates for the player, by the rules of the current language.</summary>
public static class LocalizedNumbers
{
    /// <summary>Adds thousands separators: "12,500" or "12.500".</summary>
    public static string Localized<T>(this T amount)
        where T : IBinaryInteger<T> => amount.ToString("N0", Localization.Culture);

    /// <summary>Returns date and time, such as "12/31/2026 17:05".</summary>
    public static string Localized(this DateTime date) => date.ToString("g", Localization.Culture);
}
