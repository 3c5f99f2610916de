namespace ZarnKit;

/// <summary>
/// A text for the player: a term such as "Day {0}", and the values for its placeholders. Values that are phrases are translated, too; names
/// and numbers stay as they are.
/// </summary>
public sealed class Phrase(string term, params object[] values)
{
    public static readonly Phrase Empty = new("");

    readonly string term = term;
    readonly object[] values = values;

    public bool IsEmpty => term.Length == 0;

    public static implicit operator Phrase(string term) => new(term);

    /// <summary>Puts what the text is about, such as a player's name, in a line above it.</summary>
    public static Phrase About(object subject, Phrase text) => new("{0}\n{1}", $"<b>{subject}</b>", text);

    /// <summary>Returns the text in the current language.</summary>
    public override string ToString()
    {
        var text = Localization.Text(term);
        return values.Length == 0 ? text : string.Format(Localization.Culture, text, values);
    }
}
