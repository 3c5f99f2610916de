namespace Nimbo;

/// <summary>How long messages and notifications live.</summary>
public enum NimboTTL
{
    NEVER_EXPIRED,
    CUSTOM_VALUE,
}
