namespace ZarnNetwork;

/// <summary>
/// A method that clients call and the server runs. It begins with <c>if (ToServer(values)) return;</c>. Only who owns the
/// object may call it.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CommandAttribute : Attribute
{
    /// <summary>Everybody who sees the object may call it: the method looks at <see cref="NetworkComponent.Sender"/> itself.</summary>
    public bool IsForAll { get; init; }
}

/// <summary>
/// A method that the server calls and clients run. It begins with <c>if (ToClients(values)) return;</c>, or with
/// <c>ToClient</c> for a single one.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClientCallAttribute : Attribute;
