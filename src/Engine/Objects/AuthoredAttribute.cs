namespace ZarnEngine;

/// <summary>
/// A field that the content sets, not code. After a scene is built, each one that is still empty is logged.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>Empty is a valid choice: the check skips it.</summary>
    public bool Optional { get; init; }
}
