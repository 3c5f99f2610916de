using ZarnNetwork;

namespace GameTests.Net;

/// <summary>A player with a separate connection, who talks only to the match server.</summary>
sealed class Guest
{
    readonly ILine connection;

    public Guest(string name, string? token = null)
    {
        var (serverEnd, clientEnd) = LocalLine.Make();
        connection = clientEnd;
        Client.OnRecord<ClientMatchMessage>(Take);
        Client.OnRecord<OnlineGameSpawner.OpenWorldAssignMessage>(assigned => World = assigned.matchId);
        Client.OnRecord<OnlineGameSpawner.OpenWorldCreateMessage>(created => (World, HasOpened) = (created.matchId, true));
        Client.Connected += () =>
        {
            Client.Send(
                new MatchNetworkManager.AuthMessage
                {
                    PlayFabId = name,
                    playerName = name,
                    EntityToken = token ?? name,
                }
            );
            Client.SendReady();
        };
        Client.Start(clientEnd);
        MatchNetworkManager.Instance!.Server.Accept(serverEnd);
    }

    public NetworkClient Client { get; } = new();
    public Dictionary<ClientMatchOperation, ClientMatchMessage> Heard { get; } = [];
    public MatchInfo[] List => Heard[ClientMatchOperation.List].matchInfos!;
    public IEnumerable<string?> Room => Heard[ClientMatchOperation.UpdateRoom].playerInfos!.Select(p => $"{p.playerIndex} {p.playfabId}");
    public Guid World { get; private set; }
    public bool HasOpened { get; private set; }

    public int HeardCount { get; private set; }

    /// <summary>Whether the connection is interrupted at the moment.</summary>
    public bool IsCutOff { get; set; }

    /// <summary>
    /// One entry for each match that the guest has left: the owner's name if the match ended because its owner left, otherwise null.
    /// </summary>
    public List<string?> ClosedBy { get; } = [];

    void Take(ClientMatchMessage message)
    {
        Heard[message.clientMatchOperation] = message;
        HeardCount++;
        if (message.clientMatchOperation == ClientMatchOperation.Departed)
            ClosedBy.Add(message.playerInfos?[0].playerName);
    }

    public void Ask(ServerMatchOperation operation, Guid match = default, string? text = null) =>
        Client.Send(
            new ServerMatchMessage
            {
                serverMatchOperation = operation,
                matchId = match,
                roomName = text,
            }
        );

    public void Disconnect() => connection.Close();
}
