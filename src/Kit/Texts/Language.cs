using System.Globalization;

namespace ZarnKit;

/// <summary>A language in which the game can be played.</summary>
/// <param name="Name">Name of the text table.</param>
/// <param name="Code">Two-letter code, as reported by the operating system.</param>
/// <param name="OwnName">Name in the language itself.</param>
/// <param name="Culture">Number and date formats.</param>
public sealed record Language(string Name, string Code, string OwnName, CultureInfo Culture)
{
    /// <summary>
    /// All languages. The settings store the index in this list. The first language is the one in which terms are written.
    /// </summary>
    public static readonly Language[] All =
    [
        new("English", "en", "ENGLISH", Writing(",", ".", "MM/dd/yyyy")),
        new("Porteguese", "pt", "PORTUGUÊS", Writing(".", ",", "dd/MM/yyyy")),
        new("Turkish", "tr", "TÜRKÇE", Writing(".", ",", "dd.MM.yyyy")),
    ];

    // Don't rely on the system's cultures: many machines have none.
    static CultureInfo Writing(string betweenThousands, string decimalPoint, string date)
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.NumberFormat.NumberGroupSeparator = betweenThousands;
        culture.NumberFormat.NumberDecimalSeparator = decimalPoint;
        culture.DateTimeFormat.ShortDatePattern = date;
        culture.DateTimeFormat.ShortTimePattern = "H:mm";
        return CultureInfo.ReadOnly(culture);
    }
}
