namespace Nimbo;

/// <summary>How to compare the player's level with a limit.</summary>
public enum IntFilter
{
    EQUAL_OR_GREATER,
    EQUAL,
    EQUAL_OR_LESS,
}
