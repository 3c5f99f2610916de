namespace ZarnKit;

public enum ButtonStyle
{
    /// <summary>For nearly all buttons.</summary>
    Normal,

    /// <summary>For the main action of a page.</summary>
    Accent,

    /// <summary>Without a background.</summary>
    Quiet,

    /// <summary>For actions that can't be undone.</summary>
    Danger,
}
