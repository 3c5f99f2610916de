using System.Numerics;

namespace ZarnKit;

/// <summary>Numbers and dates for the player's eyes, in the way of his language.</summary>
public static class WrittenNumbers
{
    /// <summary>"12,500", "12.500".</summary>
    public static string Written<T>(this T amount)
        where T : IBinaryInteger<T> => amount.ToString("N0", Localization.Culture);

    /// <summary>Day and time, as the player's calendar and clock show them.</summary>
    public static string Written(this DateTime date) => date.ToString("g", Localization.Culture);
}
