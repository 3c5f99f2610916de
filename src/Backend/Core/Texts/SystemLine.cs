namespace Nimbo;

/// <summary>
/// A text from the service itself, in a chat or an error. It's a term with placeholders, so that all players read it in their own language.
/// </summary>
public sealed class SystemLine
{
    public string Term = "";

    /// <summary>Values for the first placeholders, which aren't translated.</summary>
    public string[] Names = [];

    /// <summary>Terms for the remaining placeholders, which are translated, too.</summary>
    public string[] Words = [];
}
