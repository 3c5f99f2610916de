namespace Nimbo;

/// <summary>What the service itself says, in a chat or as a refusal: a term with its gaps, so that everybody reads it in his
/// language.</summary>
public sealed class SystemLine
{
    public string Term = "";

    /// <summary>As they are.</summary>
    public string[] Names = [];

    /// <summary>Terms, too; their gaps come behind those of the names.</summary>
    public string[] Words = [];
}
