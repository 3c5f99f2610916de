namespace Nimbo.UI;

/// <summary>The layers of a clan's badge from back to front: shield, pattern, emblem.</summary>
public enum AvatarComplexPart
{
    BACKGROUND,
    FOREGROUND,
    EMBLEM,
}
