namespace ZarnNetwork;

/// <summary>The half of the network that plays: it shows what the server tells and asks for what the player wants.</summary>
[Runtime]
public sealed partial class NetworkClient
{
    readonly RecordHandlers<ILine> handlers = new();
    readonly Batch batch = new();
    readonly Action<ILine, NetworkReader> handle;
    readonly Outbox leaving = new();
    readonly SharedClock clock = new();
    ILine? line;

    public NetworkClient() => handle = Handle;

    /// <summary>Started; perhaps still on its way to the server.</summary>
    public bool IsActive { get; private set; }
    public bool IsConnected { get; private set; }

    /// <summary>The server of the same game: its objects are this client's, too.</summary>
    internal NetworkServer? LocalServer { get; private set; }
    internal NetworkWriter Message { get; } = new();

    /// <summary>Seconds on the server's clock: all who watch the same thing mean the same moment.</summary>
    public double ServerNow => clock.At(Time.ExactNow);
    internal bool KnowsServersTime => LocalServer is not null || clock.IsKnown;

    public event Action? Connected,
        Disconnected;

    /// <summary>Without a line nobody will ever answer.</summary>
    internal void Start(ILine? line, NetworkServer? localServer = null) =>
        (this.line, LocalServer, IsActive, IsConnected) = (line, localServer, true, false);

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
        leaving.Clear();
        clock.Forget();
        line?.Close();
        (line, LocalServer, IsActive, IsConnected) = (null, null, false, false);
    }

    /// <summary>Sets who takes records of this type from the server.</summary>
    public void OnRecord<T>(Action<T> handler)
        where T : struct => handlers.Set<T>((_, record) => handler(record));

    public void Send<T>(T record)
        where T : struct
    {
        RecordHandlers<ILine>.Write(Message, record);
        Send(Message);
    }

    /// <summary>From here on the server shows objects to this client.</summary>
    public void SendReady() => Send(MessageKind.Ready);

    public void AskForPlayer() => Send(MessageKind.WantsPlayer);

    void Send(MessageKind kind)
    {
        Message.Clear();
        Message.Write((byte)kind);
        Send(Message);
    }

    /// <summary>Leaves at the end of the frame.</summary>
    internal void Send(NetworkWriter message)
    {
        if (IsConnected)
            leaving.Add(message);
    }

    internal void SendLoose(NetworkWriter message)
    {
        if (IsConnected)
            leaving.AddLoose(message, line!);
    }

    internal void Read()
    {
        if (line is not { } current)
            return;
        try
        {
            batch.Read(current.Receive(), Spawned, current, handle);
            if (line != current)
                return; // A message has ended the client.
            StartArrived();
        }
        catch (BadDataException e)
        {
            Log.Warning($"The connection to the server is closed: {e.Message}");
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
            leaving.Flush(line);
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
            return; // The client was started anew meanwhile.
        var kind = (MessageKind)message.ReadByte();
        if (kind != MessageKind.Spawn)
            StartArrived();
        switch (kind)
        {
            case MessageKind.Record:
                handlers.Read(from, message);
                break;
            case MessageKind.Spawn:
                TakeNew(message);
                break;
            case MessageKind.Role:
                TakeRole(message);
                break;
            case MessageKind.Remove:
                TakeAway(message.ReadCompactUInt());
                break;
            case MessageKind.ClientCall:
                RunCall(message);
                break;
            case MessageKind.Values:
                TakeValues(message);
                break;
            case MessageKind.Pose:
                (FindPart(message) as NetworkTransform)?.Take(TimedPose.Read(message));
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
