namespace ZarnServices;

/// <summary>A line that somebody is going to say.</summary>
sealed class Saying
{
    public string Chat = "";
    public string Text = "";

    /// <summary>Whom it is for; may be empty.</summary>
    public string Tagged = "";

    /// <summary>Tells the line among all that the content has.</summary>
    public string Id = "";
}
