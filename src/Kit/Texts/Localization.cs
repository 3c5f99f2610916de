using System.Globalization;

namespace ZarnKit;

/// <summary>The player's texts by term. A term is the English text itself, and shows so where a language lacks it.</summary>
public static class Localization
{
    static readonly HashSet<string> Lacking = [];
    static string language = "English";

    /// <summary>After the language has changed.</summary>
    public static Signal Changed { get; } = new();

    /// <summary>"English", "Porteguese" or "Turkish".</summary>
    public static string CurrentLanguage
    {
        get => language;
        set
        {
            if (language == value) return;
            language = value;
            Changed.Invoke();
        }
    }

    /// <summary>Two letters: "en", "pt", "tr".</summary>
    public static string CurrentCode => language switch { "Turkish" => "tr", "Porteguese" => "pt", _ => "en" };

    /// <summary>
    /// How the player writes numbers and dates. Only for what he reads: the program itself runs with the invariant
    /// culture, so that nothing stored or sent depends on his language.
    /// </summary>
    public static CultureInfo Culture => language switch { "Turkish" => Turkish, "Porteguese" => Portuguese, _ => English };

    static readonly CultureInfo English = Writing(",", ".", "MM/dd/yyyy"), Turkish = Writing(".", ",", "dd.MM.yyyy"),
        Portuguese = Writing(".", ",", "dd/MM/yyyy");

    // Not by the system's own cultures: many machines have none.
    static CultureInfo Writing(string betweenThousands, string decimalPoint, string date)
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (culture.NumberFormat.NumberGroupSeparator, culture.NumberFormat.NumberDecimalSeparator) = (betweenThousands, decimalPoint);
        (culture.DateTimeFormat.ShortDatePattern, culture.DateTimeFormat.ShortTimePattern) = (date, "H:mm");
        return CultureInfo.ReadOnly(culture);
    }

    public static string Text(string term)
    {
        if (TextTables.Of(language)?.Terms.GetValueOrDefault(term) is { } text) return text;
        // "Piston 3" needs no line of its own beside "Piston".
        if (term.LastIndexOf(' ') is > 0 and var space && int.TryParse(term.AsSpan(space), out _))
            return Text(term[..space]) + term[space..];
        // Whoever builds a page sees in the log what its translators still owe.
        if (language != "English" && term.Any(char.IsLetter) && Lacking.Add(language + term)) Log.Info($"{language} lacks: {term}");
        return term;
    }
}
