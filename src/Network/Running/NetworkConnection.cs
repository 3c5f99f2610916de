namespace ZarnNetwork;

/// <summary>One client, as its server knows it.</summary>
[Runtime]
public sealed class NetworkConnection
{
    readonly ILine line;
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
    public void Disconnect() => line.Close();

    /// <summary>Leaves at the end of the frame.</summary>
    internal void Send(NetworkWriter message) => leaving.Add(message);
    internal void SendLoose(NetworkWriter message) => leaving.AddLoose(message, line);
    internal void Flush() => leaving.Flush(line);

    public override string ToString() => $"connection({Id})";
}
