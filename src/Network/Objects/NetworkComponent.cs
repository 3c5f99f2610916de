using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnNetwork;

/// <summary>
/// Behavior of an object that exists on the server and on every client that sees it. The object itself or one of its parents has the
/// <see cref="NetworkIdentity"/>.
/// </summary>
public abstract partial class NetworkComponent : Component
{
    [Runtime]
    NetworkIdentity? identity;

    [Runtime]
    NetworkPlan? plan;

    [Runtime]
    internal ulong Dirty;

    [Runtime]
    internal byte Index;

    /// <summary>True while received values are being applied.</summary>
    [Runtime]
    bool isReceiving;

    public NetworkIdentity Identity =>
        identity ??= GetComponentInParent<NetworkIdentity>(includeInactive: true)
            ?? throw new InvalidOperationException($"{Name} has a {GetType().Name}, but no {nameof(NetworkIdentity)}.");
    internal NetworkPlan Plan => plan ??= NetworkPlan.Of(GetType());

    /// <summary>Whether the object is known to the server in this program.</summary>
    public bool IsServer => Identity.IsOnServer;

    /// <summary>Whether the object is known to the client in this program.</summary>
    public bool IsClient => Identity.IsOnClient;

    public bool IsOwned => Identity.IsOwned;
    public bool IsLocalPlayer => Identity.IsLocalPlayer;

    /// <summary>Whether this game simulates the object. Its owner does, or the server if it has no owner.</summary>
    public bool IsSimulatedHere => IsOwned || IsServer && Identity.Owner is null;

    /// <summary>Whether another game simulates the object, and this one only shows it.</summary>
    public bool IsWatched => IsClient && !IsSimulatedHere;

    // ---- Callbacks, in this order. All but the server's run on clients, and inactive objects receive them, too. ----

    protected internal virtual void OnStartServer() { }

    protected internal virtual void OnStartClient() { }

    protected internal virtual void OnStartAuthority() { }

    protected internal virtual void OnStartLocalPlayer() { }

    protected internal virtual void OnStopLocalPlayer() { }

    protected internal virtual void OnStopAuthority() { }

    protected internal virtual void OnStopClient() { }

    protected internal virtual void OnStopServer() { }

    // ---- Synchronized values ----

    /// <summary>Implements the setter of a synchronized property.</summary>
    protected void Set<T>(ref T store, T value, ulong bit)
    {
        if (EqualityComparer<T>.Default.Equals(store, value))
            return;
        var old = store;
        store = value;
        if (!isReceiving || IsServer)
            MarkDirty(bit);
        if (IsClient)
            ((SyncedValue.Typed<T>)Plan.Values[BitOperations.TrailingZeroCount(bit)]).CallHook(this, old, value);
    }

    void MarkDirty(ulong bit)
    {
        Dirty |= bit;
        Identity.MarkDirty();
    }

    /// <summary>Writes a complete message with the changed values.</summary>
    internal void WriteChange(NetworkWriter message, ulong bits)
    {
        message.Clear();
        message.Write((byte)MessageKind.Values);
        message.WriteCompact(Identity.NetId);
        message.Write(Index);
        message.WriteCompact(bits);
        WriteValues(message, bits);
    }

    internal void WriteValues(NetworkWriter writer, ulong bits)
    {
        for (var left = bits; left != 0; left &= left - 1)
            Plan.Values[BitOperations.TrailingZeroCount(left)].Write(this, writer);
    }

    internal void ReadValues(NetworkReader reader, ulong bits)
    {
        if ((bits & ~Plan.AllBits) != 0)
            throw new BadDataException($"{GetType().Name} has no such value.");
        isReceiving = true;
        try
        {
            for (var left = bits; left != 0; left &= left - 1)
                Plan.Values[BitOperations.TrailingZeroCount(left)].Read(this, reader);
        }
        finally
        {
            isReceiving = false;
        }
    }

    /// <summary>
    /// Returns whether a server is running in this program, and logs a warning if not. For operations that only a server may perform.
    /// </summary>
    protected bool IsServerActive([CallerMemberName] string operation = "")
    {
        if (NetworkManager.IsAnyServerActive)
            return true;
        Log.Warning($"{GetType().Name}.{operation} was called when server was not active");
        return false;
    }
}
