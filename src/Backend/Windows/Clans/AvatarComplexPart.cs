namespace Nimbo.UI;

/// <summary>Layers of a clan badge, from back to front: shield, pattern, emblem.</summary>
public enum AvatarComplexPart
{
    BACKGROUND,
    FOREGROUND,
    EMBLEM,
}
