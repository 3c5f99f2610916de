namespace ZarnEngine;

/// <summary>
/// Marks a field that the content sets, not code. Once a scene is built, each marked field that is still empty is logged.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>Whether the field may stay empty.</summary>
    public bool Optional { get; init; }
}
