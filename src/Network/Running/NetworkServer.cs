namespace ZarnNetwork;

/// <summary>
/// The server's side of the network: manages the connected clients and the shared objects. Its messages are sent at the end of the frame,
/// and requests from clients are handled at the beginning of the next.
/// </summary>
[Runtime]
public sealed partial class NetworkServer
{
    /// <summary>How much a refused command counts toward the client's rate limit, in plain messages.</summary>
    const double RefusedCommandCost = 50.0;

    /// <summary>Maximum length of a text from a client. Such texts may be sent to other clients and written to the log.</summary>
    const int MaxTextLength = 1000;

    readonly List<NetworkConnection> connections = [];
    readonly RecordHandlers<NetworkConnection> handlers = new();
    readonly Batch batch = new(MaxTextLength);
    readonly Action<NetworkConnection, NetworkReader> handle;
    int lastConnection;

    public NetworkServer() => handle = Handle;

    internal static NetworkConnection? Sender { get; private set; }

    public bool IsActive { get; private set; }
    public IReadOnlyList<NetworkConnection> Connections => connections;

    /// <summary>Client in the same program, if any. It shares its objects with the server.</summary>
    internal NetworkClient? LocalClient { get; set; }

    /// <summary>Reusable buffer for the next message.</summary>
    internal NetworkWriter Message { get; } = new();

    public event Action<NetworkConnection>? Connected;
    public event Action<NetworkConnection>? Ready;
    public event Action<NetworkConnection>? PlayerWanted;
    public event Action<NetworkConnection>? Disconnected;

    internal void Start() => IsActive = true;

    /// <summary>Also destroys all spawned objects.</summary>
    internal void Stop()
    {
        IsActive = false;
        foreach (var connection in connections)
            connection.Disconnect();
        connections.Clear();
        foreach (var identity in spawned.Values.ToArray())
        {
            if (!identity)
                continue;
            identity.StopOnServer();
            EngineObject.Destroy(identity.SceneObject);
        }
        spawned.Clear();
        dirty.Clear();
    }

    internal NetworkConnection Accept(ILine line, bool isLocal = false)
    {
        var connection = new NetworkConnection(isLocal ? 0 : ++lastConnection, line, isLocal);
        connections.Add(connection);
        Message.Clear();
        Message.Write((byte)MessageKind.Welcome);
        connection.Send(Message);
        Connected?.Invoke(connection);
        return connection;
    }

    /// <summary>Sets the handler for records of this type from clients.</summary>
    public void OnRecord<T>(Action<NetworkConnection, T> handler)
        where T : struct, INetworkRecord => handlers.Set(handler);

    public void Send<T>(NetworkConnection client, T record)
        where T : struct, INetworkRecord
    {
        RecordHandlers<NetworkConnection>.Write(Message, record);
        client.Send(Message);
    }

    internal void Read()
    {
        // Handlers may stop the server, which clears the list, so foreach won't do.
        for (var i = 0; i < connections.Count; i++)
        {
            var client = connections[i];
            try
            {
                batch.Read(client.Receive(), spawned, client, handle);
            }
            catch (BadDataException e)
            {
                Log.Warning($"The connection to {client} was closed: {e.Message}");
                client.Disconnect();
            }
            if (i >= connections.Count || connections[i] != client)
                return; // A handler has stopped the server.
            if (client.IsOpen)
                continue;
            connections.RemoveAt(i--);
            Drop(client);
        }
    }

    void Drop(NetworkConnection client)
    {
        Disconnected?.Invoke(client);
        foreach (var identity in spawned.Values.Where(o => o && o.Owner == client).ToArray())
            Destroy(identity.SceneObject);
        client.Player = null;
        client.Seen.Clear();
    }

    void Handle(NetworkConnection client, NetworkReader message)
    {
        if (!client.IsOpen)
            return;
        client.CountMessage(message.Left);
        switch ((MessageKind)message.ReadByte())
        {
            case MessageKind.Record:
                handlers.Read(client, message);
                break;
            case MessageKind.Command:
                RunCommand(client, message);
                break;
            case MessageKind.Values:
                TakeOwnersValues(client, message);
                break;
            case MessageKind.Pose:
                if (FindPart(client, message) is NetworkTransform moving && moving.Identity.Owner == client)
                    moving.ApplyPose(TimedPose.Read(message));
                break;
            case MessageKind.Ready:
                if (client.IsReady)
                    break;
                client.IsReady = true;
                ShowAll(client);
                Ready?.Invoke(client);
                break;
            case MessageKind.Time:
                SendTime(client, message.ReadDouble());
                break;
            case MessageKind.WantsPlayer:
                PlayerWanted?.Invoke(client);
                break;
            default:
                throw new BadDataException("Clients don't send this.");
        }
    }

    void SendTime(NetworkConnection client, double asked)
    {
        Message.Clear();
        Message.Write((byte)MessageKind.Time);
        Message.Write(asked);
        Message.Write(Time.ExactNow);
        client.SendLoose(Message);
    }

    void RunCommand(NetworkConnection client, NetworkReader message)
    {
        if (FindPart(client, message) is not { } part)
            return;
        var number = message.ReadByte();
        if (number >= part.Plan.Calls.Length || part.Plan.Calls[number] is not { IsCommand: true } call)
            throw new BadDataException($"{part.GetType().Name} has no such command.");
        if (!call.IsForAll && part.Identity.Owner != client)
        {
            // This can happen right after an object has changed owners. Repeated attempts exceed the rate limit, so they can't fill the
            // log.
            client.Charge(RefusedCommandCost);
            Log.Warning($"{client} doesn't own {part.Name}: its command was refused.");
            return;
        }
        Sender = client;
        try
        {
            part.Run(call, message);
        }
        finally
        {
            Sender = null;
        }
    }

    void TakeOwnersValues(NetworkConnection client, NetworkReader message)
    {
        if (FindPart(client, message) is not { } part || part.Identity.Owner != client)
            return;
        var bits = message.ReadCompact();
        if ((bits & ~part.Plan.OwnerWrittenBits) != 0)
            throw new BadDataException("Clients don't write these values.");
        part.ReadValues(message, bits);
    }

    /// <summary>Returns null if the object no longer exists, or if the client doesn't see it.</summary>
    NetworkComponent? FindPart(NetworkConnection client, NetworkReader message)
    {
        var identity = message.ReadIdentity();
        var index = message.ReadByte();
        if (identity is null || !client.Seen.Contains(identity))
            return null;
        return index < identity.Parts.Length ? identity.Parts[index] : throw new BadDataException($"{identity.Name} has no part {index}.");
    }
}
