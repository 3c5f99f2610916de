namespace ZarnNetwork;

/// <summary>
/// A property that the server writes and everybody who sees the object then has. Its setter is
/// <c>Set(ref field, value, bit: 4)</c>; the bits count 1, 2, 4, … in the order of declaration.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SyncedAttribute : Attribute
{
    /// <summary>A method that is told the old and the new value on every client.</summary>
    public string? Hook { get; init; }

    /// <summary>Written by the client that owns the object, and handed on by the server.</summary>
    public bool IsOwners { get; init; }
}
