using System.Runtime.CompilerServices;

namespace ZarnNetwork;

/// <remarks>
/// Remote calls. A remote method begins with a call to <c>ToServer</c>, <c>ToClients</c> or <c>ToClient</c>. On the calling side, this call
/// sends the values and returns true, so the remote method must return. On the receiving side, it returns false, and the rest of the remote
/// method runs.
/// </remarks>
public abstract partial class NetworkComponent
{
    [Runtime]
    bool isArriving;

    /// <summary>Separates the values from the compiler-supplied method name, so that no string value is mistaken for that name.</summary>
    protected readonly struct End;

    /// <summary>Client that sent the command currently running.</summary>
    protected static NetworkConnection? Sender => NetworkServer.Sender;

    // ---- From a client to the server ----

    protected bool ToServer(End end = default, [CallerMemberName] string method = "")
    {
        if (HasArrived())
            return false;
        if (BeginCommand(method) is { } message)
            Identity.Client!.Send(message);
        return true;
    }

    protected bool ToServer<T>(T value, End end = default, [CallerMemberName] string method = "")
    {
        if (HasArrived())
            return false;
        if (BeginCommand(method) is not { } message)
            return true;
        Form<T>.Write(message, value);
        Identity.Client!.Send(message);
        return true;
    }

    protected bool ToServer<T1, T2>(T1 first, T2 second, End end = default, [CallerMemberName] string method = "")
    {
        if (HasArrived())
            return false;
        if (BeginCommand(method) is not { } message)
            return true;
        Form<T1>.Write(message, first);
        Form<T2>.Write(message, second);
        Identity.Client!.Send(message);
        return true;
    }

    NetworkWriter? BeginCommand(string method)
    {
        if (IsClient)
            return Begin(MessageKind.Command, method, Identity.Client!.Message);
        Log.Error($"{Name} ({GetType().Name}): the command {method} needs a running client that sees the object.");
        return null;
    }

    // ---- From the server to all clients that see the object, or to one ----

    protected bool ToClients(End end = default, [CallerMemberName] string method = "")
    {
        if (HasArrived())
            return false;
        if (BeginClientCall(method) is { } message)
            Identity.Server!.SendToObservers(Identity, message);
        return true;
    }

    protected bool ToClients<T>(T value, End end = default, [CallerMemberName] string method = "")
    {
        if (HasArrived())
            return false;
        if (BeginClientCall(method) is not { } message)
            return true;
        Form<T>.Write(message, value);
        Identity.Server!.SendToObservers(Identity, message);
        return true;
    }

    protected bool ToClients<T1, T2>(T1 first, T2 second, End end = default, [CallerMemberName] string method = "")
    {
        if (HasArrived())
            return false;
        if (BeginClientCall(method) is not { } message)
            return true;
        Form<T1>.Write(message, first);
        Form<T2>.Write(message, second);
        Identity.Server!.SendToObservers(Identity, message);
        return true;
    }

    protected bool ToClient<T>(NetworkConnection? client, T value, End end = default, [CallerMemberName] string method = "")
    {
        if (HasArrived())
            return false;
        if (client is null || BeginClientCall(method) is not { } message)
            return true;
        Form<T>.Write(message, value);
        client.Send(message);
        return true;
    }

    NetworkWriter? BeginClientCall(string method)
    {
        if (IsServer)
            return Begin(MessageKind.ClientCall, method, Identity.Server!.Message);
        Log.Error($"{Name} ({GetType().Name}): the call {method} to clients needs a running server that knows the object.");
        return null;
    }

    NetworkWriter Begin(MessageKind kind, string method, NetworkWriter message)
    {
        var call = Plan.Call(method);
        message.Clear();
        message.Write((byte)kind);
        message.WriteCompact(Identity.NetId);
        message.Write(Index);
        message.Write(call.Number);
        return message;
    }

    // ---- On the receiving side ----

    bool HasArrived()
    {
        var has = isArriving;
        isArriving = false; // If the remote method makes calls itself, they must be sent.
        return has;
    }

    internal void Run(RemoteCall call, NetworkReader reader)
    {
        isArriving = true;
        try
        {
            call.Run(this, reader);
        }
        finally
        {
            isArriving = false;
        }
    }
}
