using System.Globalization;

namespace ZarnKit;

/// <summary>A language in which the game can be played.</summary>
/// <param name="Name">The name of its table of texts.</param>
/// <param name="Code">Two letters, as systems tell it.</param>
/// <param name="OwnName">As its readers call it.</param>
/// <param name="Culture">How they write numbers and dates.</param>
public sealed record Language(string Name, string Code, string OwnName, CultureInfo Culture)
{
    /// <summary>The setting stores the place in this list. The first one is that of the terms themselves.</summary>
    public static readonly Language[] All =
    [
        new("English", "en", "ENGLISH", Writing(",", ".", "MM/dd/yyyy")),
        new("Porteguese", "pt", "PORTUGUÊS", Writing(".", ",", "dd/MM/yyyy")),
        new("Turkish", "tr", "TÜRKÇE", Writing(".", ",", "dd.MM.yyyy")),
    ];

    // Not by the system's own cultures: many machines have none.
    static CultureInfo Writing(string betweenThousands, string decimalPoint, string date)
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (culture.NumberFormat.NumberGroupSeparator, culture.NumberFormat.NumberDecimalSeparator) = (betweenThousands, decimalPoint);
        (culture.DateTimeFormat.ShortDatePattern, culture.DateTimeFormat.ShortTimePattern) = (date, "H:mm");
        return CultureInfo.ReadOnly(culture);
    }
}
