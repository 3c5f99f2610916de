namespace Nimbo;

/// <summary>How the player's level is compared with a limit's.</summary>
public enum IntFilter
{
    EQUAL_OR_GREATER,
    EQUAL,
    EQUAL_OR_LESS,
}
