using Nimbo;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>A client with an account on a game server, but without a game: it only sends requests and receives messages.</summary>
sealed class SiegeGuest
{
    readonly GameServerAddress server;
    readonly PlayFabAuthenticationContext account;
    NetworkClient client = new();
    ILine line = null!;

    public SiegeGuest(GameServerAddress server, PlayFabAuthenticationContext account)
    {
        this.server = server;
        this.account = account;
        Dial();
    }

    public Action<ClientMatchMessage>? Heard { get; set; }
    public bool IsAccepted { get; private set; }
    public int Connections { get; private set; }
    public Guid Room { get; private set; }
    public MatchInfo[] Rooms { get; private set; } = [];

    void Dial()
    {
        Connections++;
        client.Stop(); // Removes the spawned objects, which would slow down the other players in this program.
        client = new();
        IsAccepted = false;
        HasAsked = false;
        Room = default;
        client.OnRecord<ClientMatchMessage>(Take);
        client.OnRecord<OnlineGameSpawner.OpenWorldAssignMessage>(world => Room = world.matchId);
        client.OnRecord<OnlineGameSpawner.OpenWorldCreateMessage>(world => Room = world.matchId);
        client.Connected += () =>
        {
            client.Send(new MatchNetworkManager.AuthMessage { PlayFabId = account.PlayFabId, EntityToken = account.EntityToken });
            client.SendReady();
        };
        client.Disconnected += Dial;
        client.Start(line = SocketDialer.Dial(server));
    }

    void Take(ClientMatchMessage message)
    {
        IsAccepted = true;
        if (message.clientMatchOperation == ClientMatchOperation.Created)
            Room = message.matchId;
        if (message.matchInfos is { } rooms)
            Rooms = rooms;
        Heard?.Invoke(message);
    }

    /// <summary>Whether a request was sent since the latest connection.</summary>
    public bool HasAsked { get; private set; }

    public void Ask(ServerMatchOperation operation, Guid match = default, string? text = null)
    {
        HasAsked = true;
        Send(
            new ServerMatchMessage
            {
                serverMatchOperation = operation,
                matchId = match,
                roomName = text,
            }
        );
    }

    public void Send<T>(T record)
        where T : struct, INetworkRecord => client.Send(record);

    public void AskForPlayer() => client.AskForPlayer();

    /// <summary>Sends a message as it is, without any checks.</summary>
    public void SendRaw(NetworkWriter message)
    {
        var framed = new NetworkWriter();
        framed.WriteCompact((ulong)message.Length);
        framed.Write(message.Written);
        line.Send(framed.Written);
    }

    public void Frame()
    {
        client.Read();
        client.Write();
    }

    public void Leave()
    {
        client.Disconnected -= Dial;
        client.Stop();
    }
}
