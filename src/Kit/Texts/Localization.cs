using System.Globalization;

namespace ZarnKit;

/// <summary>The player's texts by term. A term is the English text itself, and shows so where a language lacks it.</summary>
public static class Localization
{
    static readonly HashSet<string> Lacking = [];
    static Language language = Language.All[0];

    /// <summary>After the language has changed.</summary>
    public static Signal Changed { get; } = new();

    /// <summary>By its name.</summary>
    /// <exception cref="ArgumentException">The game has no such language.</exception>
    public static string CurrentLanguage
    {
        get => language.Name;
        set
        {
            if (language.Name == value)
                return;
            language = Array.Find(Language.All, one => one.Name == value)
                ?? throw new ArgumentException($"No language is called \"{value}\".");
            Changed.Invoke();
        }
    }

    /// <summary>Two letters: "en", "pt", "tr".</summary>
    public static string CurrentCode => language.Code;

    /// <summary>
    /// How the player writes numbers and dates. Only for what he reads: the program itself runs with the invariant
    /// culture, so that nothing stored or sent depends on his language.
    /// </summary>
    public static CultureInfo Culture => language.Culture;

    public static string Text(string term)
    {
        if (TextTables.Of(language.Name)?.Terms.GetValueOrDefault(term) is { } text)
            return text;
        // "Piston 3" needs no line of its own beside "Piston".
        if (term.LastIndexOf(' ') is > 0 and var space && int.TryParse(term.AsSpan(space), out _))
            return Text(term[..space]) + term[space..];
        // Whoever builds a page sees in the log what its translators still owe.
        if (language != Language.All[0] && term.Any(char.IsLetter) && Lacking.Add(language.Name + term))
            Log.Info($"{language.Name} lacks: {term}");
        return term;
    }
}
