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
