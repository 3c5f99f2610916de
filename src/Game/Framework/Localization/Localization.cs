using ZarnEngine;

namespace ZarnStudios;

/// <summary>The player's texts by term. A term that a language lacks shows in English, one that nobody knows as it stands.</summary>
public static class Localization
{
    public const string Fallback = "English";
    static string language = Fallback;

    /// <summary>After the language has changed.</summary>
    public static event Action? Changed;

    /// <summary>"English", "Porteguese" or "Turkish".</summary>
    public static string CurrentLanguage
    {
        get => language;
        set
        {
            if (language == value) return;
            language = value;
            Changed?.Invoke();
        }
    }

    public static string Text(string term) => Find(language, term) ?? Find(Fallback, term) ?? term;

    static string? Find(string table, string term) => Game.Current.Assets.Load<TextTable>("Localization/" + table) is { } texts ? texts.Terms.GetValueOrDefault(term) : null;
}
