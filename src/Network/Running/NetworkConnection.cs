namespace ZarnNetwork;

/// <summary>One client, as its server knows it.</summary>
[Runtime]
public sealed class NetworkConnection
{
    /// <summary>A driver sends some 200 messages a second; after a halt of his or the server's many come at once.</summary>
    const double MessagesPerSecond = 500.0,
        MostMessages = 3000.0;

    /// <summary>So many bytes count as one more message.</summary>
    const double BytesOfMessage = 500.0;

    readonly ILine line;
    readonly Allowance messages = new(MessagesPerSecond, MostMessages);
    readonly Outbox leaving = new();

    internal NetworkConnection(int id, ILine line, bool isLocal) => (Id, this.line, IsLocal) = (id, line, isLocal);

    public int Id { get; }

    /// <summary>The client of the server's own game.</summary>
    public bool IsLocal { get; }
    public bool IsReady { get; internal set; }

    /// <summary>What the player is at the moment: a character, or the car he drives.</summary>
    public NetworkIdentity? Player { get; internal set; }

    /// <summary>For whoever runs the game: what it must keep for this client.</summary>
    public object? Kept { get; set; }
    internal bool IsOpen => line.IsOpen;
    internal HashSet<NetworkIdentity> Seen { get; } = [];

    internal ArraySegment<byte> Receive() => line.Receive();

    internal void CountMessage(int bytes) => Charge(1.0 + bytes / BytesOfMessage);

    /// <summary>For a request that costs the server as much as so many plain messages. Who asks for too much is put out.</summary>
    public void Charge(double messagesWorth)
    {
        if (IsLocal)
            return;
        messages.Take(Time.UnscaledNow, messagesWorth);
        if (!messages.Has(Time.UnscaledNow))
            throw new BadDataException("It asks for more than a game does.");
    }

    public void Disconnect() => line.Close();

    /// <summary>Leaves at the end of the frame.</summary>
    internal void Send(NetworkWriter message) => leaving.Add(message);

    internal void SendLoose(NetworkWriter message) => leaving.AddLoose(message, line);

    internal void Flush() => leaving.Flush(line);

    public override string ToString() => $"connection({Id})";
}
