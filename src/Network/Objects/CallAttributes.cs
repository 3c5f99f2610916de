namespace ZarnNetwork;

/// <summary>
/// Marks a method that clients call and the server runs. It begins with <c>if (ToServer(values)) return;</c>. By default, only the object's
/// owner may call it.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CommandAttribute : Attribute
{
    /// <summary>
    /// Allows every client that sees the object to call the method, which must check <see cref="NetworkComponent.Sender"/> itself.
    /// </summary>
    public bool IsForAll { get; init; }
}

/// <summary>
/// Marks a method that the server calls and clients run. It begins with <c>if (ToClients(values)) return;</c>, or with <c>ToClient</c> to
/// address a single client.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClientCallAttribute : Attribute;
