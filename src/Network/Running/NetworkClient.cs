namespace ZarnNetwork;

/// <summary>The client's side of the network: shows the state that the server sends, and sends the player's requests.</summary>
[Runtime]
public sealed partial class NetworkClient
{
    readonly RecordHandlers<ILine> handlers = new();
    readonly Batch batch = new();
    readonly Action<ILine, NetworkReader> handle;
    readonly Outbox outbox = new();
    readonly SharedClock clock = new();
    ILine? line;

    public NetworkClient() => handle = Handle;

    /// <summary>True from start to stop, even while the connection is still being established.</summary>
    public bool IsActive { get; private set; }

    public bool IsConnected { get; private set; }

    /// <summary>Server in the same program, if any. Both then share the same objects.</summary>
    internal NetworkServer? LocalServer { get; private set; }

    internal NetworkWriter Message { get; } = new();

    /// <summary>Current time on the server's clock, in seconds. It's the same for all clients.</summary>
    public double ServerNow => clock.At(Time.ExactNow);

    internal bool KnowsServersTime => LocalServer is not null || clock.IsKnown;

    public event Action? Connected;
    public event Action? Disconnected;

    /// <param name="line">If null, the client never connects.</param>
    internal void Start(ILine? line, NetworkServer? localServer = null)
    {
        this.line = line;
        LocalServer = localServer;
        IsActive = true;
        IsConnected = false;
    }

    internal void Stop()
    {
        if (!IsActive)
            return;
        foreach (var identity in spawned.Values.ToArray())
        {
            if (!identity)
                continue;
            identity.StopOnClient();
            if (LocalServer is null)
                EngineObject.Destroy(identity.SceneObject);
        }
        spawned.Clear();
        arriving.Clear();
        dirty.Clear();
        outbox.Clear();
        clock.Reset();
        line?.Close();
        line = null;
        LocalServer = null;
        IsActive = false;
        IsConnected = false;
    }

    /// <summary>Sets the handler for records of this type from the server.</summary>
    public void OnRecord<T>(Action<T> handler)
        where T : struct, INetworkRecord => handlers.Set<T>((_, record) => handler(record));

    public void Send<T>(T record)
        where T : struct, INetworkRecord
    {
        RecordHandlers<ILine>.Write(Message, record);
        Send(Message);
    }

    /// <summary>Tells the server that this client can receive objects.</summary>
    public void SendReady() => Send(MessageKind.Ready);

    public void AskForPlayer() => Send(MessageKind.WantsPlayer);

    void Send(MessageKind kind)
    {
        Message.Clear();
        Message.Write((byte)kind);
        Send(Message);
    }

    /// <summary>Queues the message until the end of the frame.</summary>
    internal void Send(NetworkWriter message)
    {
        if (IsConnected)
            outbox.Add(message);
    }

    internal void SendLoose(NetworkWriter message)
    {
        if (IsConnected)
            outbox.AddLoose(message, line!);
    }

    internal void Read()
    {
        if (line is not { } current)
            return;
        try
        {
            batch.Read(current.Receive(), Spawned, current, handle);
            if (line != current)
                return; // A handler has stopped or restarted the client.
            StartArrived();
        }
        catch (BadDataException e)
        {
            Log.Warning($"The connection to the server was closed: {e.Message}");
            current.Close();
        }
        if (line == current && !current.IsOpen)
            Disconnected?.Invoke();
    }

    internal void Write()
    {
        WriteOwnValues();
        if (IsConnected && LocalServer is null && clock.IsTimeToAsk(Time.ExactNow))
            AskTime();
        if (line is not null)
            outbox.Flush(line);
    }

    void AskTime()
    {
        Message.Clear();
        Message.Write((byte)MessageKind.Time);
        Message.Write(Time.ExactNow);
        SendLoose(Message);
    }

    void Handle(ILine from, NetworkReader message)
    {
        if (from != line)
            return; // A handler has stopped or restarted the client.
        var kind = (MessageKind)message.ReadByte();
        if (kind != MessageKind.Spawn)
            StartArrived();
        switch (kind)
        {
            case MessageKind.Record:
                handlers.Read(from, message);
                break;
            case MessageKind.Spawn:
                ReadSpawn(message);
                break;
            case MessageKind.Role:
                ReadRole(message);
                break;
            case MessageKind.Remove:
                RemoveObject(message.ReadCompactUInt());
                break;
            case MessageKind.ClientCall:
                RunCall(message);
                break;
            case MessageKind.Values:
                ReadValues(message);
                break;
            case MessageKind.Pose:
                (FindPart(message) as NetworkTransform)?.ApplyPose(TimedPose.Read(message));
                break;
            case MessageKind.Time:
                clock.Take(message.ReadDouble(), message.ReadDouble(), Time.ExactNow);
                break;
            case MessageKind.Welcome:
                IsConnected = true;
                Connected?.Invoke();
                break;
            default:
                throw new BadDataException("Servers don't send this.");
        }
    }
}
