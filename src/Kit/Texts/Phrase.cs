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

    /// <summary>Returns the text in the current language.</summary>
    public override string ToString()
    {
        var text = Localization.Text(term);
        return values.Length == 0 ? text : string.Format(Localization.Culture, text, values);
    }
}
