namespace ZarnKit;

/// <summary>
/// A text for the player by its term, with what stands in its gaps: "Day {0}" and 3. Values that are phrases are
/// translated, too; plain ones (names, numbers) stay as they are.
/// </summary>
public sealed class Phrase(string term, params object[] values)
{
    public static readonly Phrase Empty = new("");

    readonly string term = term;
    readonly object[] values = values;

    public bool IsEmpty => term.Length == 0;

    public static implicit operator Phrase(string term) => new(term);

    /// <summary>In the player's language of this moment.</summary>
    public override string ToString()
    {
        var text = Localization.Text(term);
        return values.Length == 0 ? text : string.Format(Localization.Culture, text, values);
    }
}
