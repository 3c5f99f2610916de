namespace ZarnNetwork;

/// <summary>A client, as its server sees it.</summary>
[Runtime]
public sealed class NetworkConnection
{
    /// <summary>Messages that a client may send per second in the long run. A driver sends about 200.</summary>
    const double MessagesPerSecond = 500.0;

    /// <summary>Messages that a client may send at once. Many arrive together after either side has stalled.</summary>
    const double MostMessages = 3000.0;

    /// <summary>Number of bytes that count as one additional message.</summary>
    const double BytesOfMessage = 500.0;

    readonly ILine line;
    readonly Allowance messages = new(MessagesPerSecond, MostMessages);
    readonly Outbox leaving = new();

    internal NetworkConnection(int id, ILine line, bool isLocal) => (Id, this.line, IsLocal) = (id, line, isLocal);

    public int Id { get; }

    /// <summary>Whether the client runs in the same program as the server.</summary>
    public bool IsLocal { get; }

    public bool IsReady { get; internal set; }

    /// <summary>Object that the player currently controls: a character, or the car they drive.</summary>
    public NetworkIdentity? Player { get; internal set; }

    /// <summary>Any data that the game wants to store with this client.</summary>
    public object? Kept { get; set; }

    internal bool IsOpen => line.IsOpen;
    internal HashSet<NetworkIdentity> Seen { get; } = [];

    internal ArraySegment<byte> Receive() => line.Receive();

    internal void CountMessage(int bytes) => Charge(1.0 + bytes / BytesOfMessage);

    /// <summary>
    /// Counts a request that costs the server as much as several plain messages. A client that exceeds its limit is disconnected.
    /// </summary>
    public void Charge(double messagesWorth)
    {
        if (IsLocal)
            return;
        messages.Take(Time.UnscaledNow, messagesWorth);
        if (!messages.Has(Time.UnscaledNow))
            throw new BadDataException("It asks for more than a game does.");
    }

    public void Disconnect() => line.Close();

    /// <summary>Queues the message until the end of the frame.</summary>
    internal void Send(NetworkWriter message) => leaving.Add(message);

    internal void SendLoose(NetworkWriter message) => leaving.AddLoose(message, line);

    internal void Flush() => leaving.Flush(line);

    public override string ToString() => $"connection({Id})";
}
