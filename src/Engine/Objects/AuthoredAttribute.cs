namespace ZarnEngine;

/// <summary>
/// Marks a field that the content must set, rather than code. Marked fields that are still empty once a scene is built are logged.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>Whether the field may stay empty.</summary>
    public bool Optional { get; init; }
}
