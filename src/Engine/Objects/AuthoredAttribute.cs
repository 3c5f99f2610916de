namespace ZarnEngine;

/// <summary>
/// Marks a field that is set by the content, not by code. If it's still empty after a scene or template is built, a warning is logged.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>Whether the field may stay empty, without a warning.</summary>
    public bool Optional { get; init; }
}
