namespace ZarnServices;

/// <summary>A line that a simulated player is going to say.</summary>
sealed class PlannedLine
{
    public string Chat = "";
    public string Text = "";

    /// <summary>Player whom the line is addressed to; may be empty.</summary>
    public string Tagged = "";

    /// <summary>Identifies the line in the content.</summary>
    public string Id = "";
}
