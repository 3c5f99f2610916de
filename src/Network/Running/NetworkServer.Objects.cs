namespace ZarnNetwork;

/// <remarks>The shared objects: which clients see them, own them, and control them as players.</remarks>
public sealed partial class NetworkServer
{
    readonly Dictionary<uint, NetworkIdentity> spawned = [];
    readonly List<NetworkIdentity> dirty = [];
    readonly List<uint> gone = [];
    uint lastNetId;

    public IReadOnlyDictionary<uint, NetworkIdentity> Spawned => spawned;

    /// <summary>Shows the object to all players in its match. Without an owner, the server simulates it.</summary>
    public void Spawn(SceneObject shared, NetworkConnection? owner = null)
    {
        if (!CheckActive())
            return;
        var identity = IdentityOf(shared);
        if (identity.IsOnServer)
            return;
        if (identity.NetId == 0)
            identity.NetId = ++lastNetId;
        identity.Server = this;
        identity.Owner = owner;
        spawned.Add(identity.NetId, identity);
        foreach (var part in identity.Parts)
            part.Dirty = 0; // The spawn message contains all values.
        identity.Call(static part => part.OnStartServer());
        foreach (var client in connections)
            Refresh(client, identity);
    }

    /// <summary>Removes the object from the clients, but keeps it on the server.</summary>
    public void Unspawn(SceneObject shared)
    {
        var identity = IdentityOf(shared);
        if (identity.Server != this)
            return;
        foreach (var client in connections)
        {
            if (client.Player == identity)
                client.Player = null;
            Hide(client, identity);
        }
        spawned.Remove(identity.NetId);
        identity.StopOnServer();
    }

    public void Destroy(SceneObject? shared)
    {
        if (!shared)
            return;
        if (shared.GetComponent<NetworkIdentity>() is { } identity && identity.Server == this)
        {
            // The object would be gone before a message reached this game's own client.
            if (identity.IsOnClient)
                LocalClient?.Forget(identity);
            Unspawn(shared);
        }
        EngineObject.Destroy(shared);
    }

    /// <summary>Lets the client's player control the object, and makes the client its owner.</summary>
    /// <param name="keepsPrevious">
    /// Whether the previous object remains spawned and owned by the client. Otherwise only the server keeps it.
    /// </param>
    public void SetPlayer(NetworkConnection client, SceneObject player, bool keepsPrevious = false)
    {
        if (!CheckActive())
            return;
        var identity = IdentityOf(player);
        if (client.Player == identity)
            return;
        var before = client.Player.Alive();
        if (before && !keepsPrevious)
            Unspawn(before.SceneObject);
        identity.Owner = client;
        client.Player = identity;
        if (before && keepsPrevious)
            SendRole(client, before, MessageKind.Role);
        if (identity.IsOnServer)
            SendRole(client, identity, MessageKind.Role);
        else
            Spawn(player, client);
        ShowAll(client);
    }

    /// <summary>Lets another client simulate the object, or the server if the owner is null.</summary>
    public void GiveTo(NetworkIdentity shared, NetworkConnection? owner)
    {
        if (shared.Server != this || shared.Owner == owner)
            return;
        var before = shared.Owner;
        shared.Owner = owner;
        if (before is not null)
            SendRole(before, shared, MessageKind.Role);
        if (owner is not null)
            SendRole(owner, shared, MessageKind.Role);
    }

    bool CheckActive()
    {
        if (!IsActive)
            Log.Warning("Objects can be spawned only while the server is active.");
        return IsActive;
    }

    static NetworkIdentity IdentityOf(SceneObject shared) =>
        shared.GetComponent<NetworkIdentity>()
        ?? throw new ArgumentException($"{shared.Name} has no {nameof(NetworkIdentity)}.", nameof(shared));

    // ---- Visibility ----

    static bool Sees(NetworkConnection client, NetworkIdentity identity) =>
        client.IsReady
        && (
            identity.Owner == client
            || identity.MatchId == Guid.Empty
            || client.Player.Alive() is { } player && player.MatchId == identity.MatchId
        );

    internal void MatchChanged(NetworkIdentity identity)
    {
        foreach (var client in connections)
        {
            if (client.Player == identity)
                ShowAll(client);
            else
                Refresh(client, identity);
        }
    }

    void ShowAll(NetworkConnection client)
    {
        foreach (var identity in spawned.Values)
            if (identity)
                Refresh(client, identity);
    }

    void Refresh(NetworkConnection client, NetworkIdentity identity)
    {
        if (!Sees(client, identity))
            Hide(client, identity);
        else if (client.Seen.Add(identity))
            SendRole(client, identity, MessageKind.Spawn);
    }

    void Hide(NetworkConnection client, NetworkIdentity identity)
    {
        if (!client.Seen.Remove(identity))
            return;
        Message.Clear();
        Message.Write((byte)MessageKind.Remove);
        Message.WriteCompact(identity.NetId);
        client.Send(Message);
    }

    /// <summary>Sends the client's role for the object and, if the object is new to the client, its state.</summary>
    void SendRole(NetworkConnection client, NetworkIdentity identity, MessageKind kind)
    {
        if (kind == MessageKind.Role && !client.Seen.Contains(identity))
            return;
        Message.Clear();
        Message.Write((byte)kind);
        Message.WriteCompact(identity.NetId);
        Message.Write(identity.Owner == client);
        Message.Write(client.Player == identity);
        if (kind == MessageKind.Spawn && !client.IsLocal)
        {
            Message.Write(identity.Template);
            Message.Write(identity.MatchId);
            Message.Write(identity.SceneObject.ActiveSelf);
            Message.Write(identity.Transform.Position);
            Message.Write(identity.Transform.Rotation);
            foreach (var part in identity.Parts)
                part.WriteValues(Message, part.Plan.AllBits);
        }
        client.Send(Message);
    }

    // ---- The end of the frame ----

    internal bool AddDirty(NetworkIdentity identity)
    {
        dirty.Add(identity);
        return true;
    }

    internal void SendToObservers(NetworkIdentity identity, NetworkWriter message)
    {
        foreach (var client in connections)
            if (client.Seen.Contains(identity))
                client.Send(message);
    }

    /// <summary>Skips the owner, who knows the pose best, and this game's own client, which shares the object.</summary>
    internal void SendLooseToOthers(NetworkIdentity identity, NetworkWriter message)
    {
        foreach (var client in connections)
            if (!client.IsLocal && client != identity.Owner && client.Seen.Contains(identity))
                client.SendLoose(message);
    }

    internal void Write()
    {
        ForgetDestroyed();
        foreach (var identity in dirty)
        {
            identity.IsDirty = false;
            if (!identity || !identity.IsOnServer)
                continue;
            foreach (var part in identity.Parts)
                WriteValues(identity, part);
        }
        dirty.Clear();
        foreach (var client in connections)
            client.Flush();
    }

    /// <summary>
    /// Sends changed values to the clients that see the object. This game's own client shares the object, so it's skipped. The owner
    /// doesn't get back the values that it writes itself.
    /// </summary>
    void WriteValues(NetworkIdentity identity, NetworkComponent part)
    {
        if (part.Dirty == 0)
            return;
        foreach (var client in connections)
        {
            var bits = client == identity.Owner ? part.Dirty & ~part.Plan.OwnerWrittenBits : part.Dirty;
            if (bits == 0 || client.IsLocal || !client.Seen.Contains(identity))
                continue;
            part.WriteChange(Message, bits);
            client.Send(Message);
        }
        part.Dirty = 0;
    }

    /// <summary>Removes objects that the game has destroyed without telling the server.</summary>
    void ForgetDestroyed()
    {
        foreach (var (netId, identity) in spawned)
            if (identity.IsDestroyed)
                gone.Add(netId);
        foreach (var netId in gone)
        {
            spawned.Remove(netId, out var identity);
            foreach (var client in connections)
            {
                if (ReferenceEquals(client.Player, identity))
                    client.Player = null;
                Hide(client, identity!);
            }
        }
        gone.Clear();
    }
}
