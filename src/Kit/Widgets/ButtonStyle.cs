namespace ZarnKit;

public enum ButtonStyle
{
    /// <summary>What nearly every button is.</summary>
    Normal,

    /// <summary>The one thing to do on this page.</summary>
    Accent,

    /// <summary>Without a ground of its own.</summary>
    Quiet,

    /// <summary>Can't be undone.</summary>
    Danger,
}
