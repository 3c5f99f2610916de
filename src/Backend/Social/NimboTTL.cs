namespace Nimbo;

/// <summary>Lifetime of messages and notifications.</summary>
public enum NimboTTL
{
    NEVER_EXPIRED,
    CUSTOM_VALUE,
}
