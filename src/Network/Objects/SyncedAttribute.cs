namespace ZarnNetwork;

/// <summary>
/// Marks a property whose value is sent to all clients that see the object. Its setter is <c>Set(ref field, value, bit: 4)</c>; the bits
/// are 1, 2, 4, … in the order of declaration.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SyncedAttribute : Attribute
{
    /// <summary>Method that every client calls with the old and the new value.</summary>
    public string? Hook { get; init; }

    /// <summary>Whether the owning client writes the value. The server forwards it to the other clients.</summary>
    public bool IsOwnerWritten { get; init; }
}
