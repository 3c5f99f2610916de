using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnNetwork;

/// <summary>
/// Behaviour of an object that exists on the server and on every client that sees it. Its object, or one above it, carries
/// the <see cref="NetworkIdentity"/>.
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
    internal byte Place;

    /// <summary>A value from the other side is being put in.</summary>
    [Runtime]
    bool isReceiving;

    public NetworkIdentity Identity =>
        identity ??= GetComponentInParent<NetworkIdentity>(includeInactive: true)
            ?? throw new InvalidOperationException($"{Name} has a {GetType().Name}, but no {nameof(NetworkIdentity)}.");
    internal NetworkPlan Plan => plan ??= NetworkPlan.Of(GetType());

    /// <summary>This game's server knows the object.</summary>
    public bool IsServer => Identity.IsOnServer;

    /// <summary>This game's client knows the object.</summary>
    public bool IsClient => Identity.IsOnClient;
    public bool IsOwned => Identity.IsOwned;
    public bool IsLocalPlayer => Identity.IsLocalPlayer;

    /// <summary>What it does is worked out in this game: with its owner, or on the server when it has none.</summary>
    public bool IsSimulatedHere => IsOwned || IsServer && Identity.Owner is null;

    /// <summary>It is worked out in another game, and only shown here.</summary>
    public bool IsWatched => IsClient && !IsSimulatedHere;

    // ---- Calls, in this order; all but the server's come on clients, and those of switched-off objects come, too ----

    protected internal virtual void OnStartServer() { }

    protected internal virtual void OnStartClient() { }

    protected internal virtual void OnStartAuthority() { }

    protected internal virtual void OnStartLocalPlayer() { }

    protected internal virtual void OnStopLocalPlayer() { }

    protected internal virtual void OnStopAuthority() { }

    protected internal virtual void OnStopClient() { }

    protected internal virtual void OnStopServer() { }

    // ---- Synchronised values ----

    /// <summary>The body of a synchronised property's setter.</summary>
    protected void Set<T>(ref T store, T value, ulong bit)
    {
        if (EqualityComparer<T>.Default.Equals(store, value))
            return;
        var old = store;
        store = value;
        if (!isReceiving || IsServer)
            MarkDirty(bit);
        if (IsClient)
            ((SyncedValue.Typed<T>)Plan.Values[BitOperations.TrailingZeroCount(bit)]).Tell(this, old, value);
    }

    void MarkDirty(ulong bit)
    {
        Dirty |= bit;
        Identity.MarkDirty();
    }

    /// <summary>The whole message that tells others of these changes.</summary>
    internal void WriteChange(NetworkWriter message, ulong bits)
    {
        message.Clear();
        message.Write((byte)MessageKind.Values);
        message.WriteCompact(Identity.NetId);
        message.Write(Place);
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
            throw new BadDataException($"{GetType().Name} has no such values.");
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

    /// <summary>For what only the server may do: false, with a warning, anywhere else.</summary>
    protected bool IsServerActive([CallerMemberName] string operation = "")
    {
        if (NetworkManager.IsAnyServerActive)
            return true;
        Log.Warning($"{GetType().Name}.{operation} was called when server was not active");
        return false;
    }
}
