using Nimbo;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>Somebody with an account at a game server, without a game: he only asks and hears.</summary>
sealed class SiegeGuest
{
    readonly GameServerAddress server;
    readonly PlayFabAuthenticationContext account;
    NetworkClient client = new();

    public SiegeGuest(GameServerAddress server, PlayFabAuthenticationContext account)
    {
        (this.server, this.account) = (server, account);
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
        (client, IsAccepted, Room) = (new(), false, default);
        client.OnRecord<ClientMatchMessage>(Take);
        client.OnRecord<OnlineGameSpawner.OpenWorldAssignMessage>(world => Room = world.matchId);
        client.OnRecord<OnlineGameSpawner.OpenWorldCreateMessage>(world => Room = world.matchId);
        client.Connected += () =>
        {
            client.Send(new MatchNetworkManager.AuthMessage { PlayFabId = account.PlayFabId, EntityToken = account.EntityToken });
            client.SendReady();
        };
        client.Disconnected += Dial;
        client.Start(SocketDialer.Dial(server));
    }

    void Take(ClientMatchMessage message)
    {
        IsAccepted = true;
        if (message.clientMatchOperation == ClientMatchOperation.Created) Room = message.matchId;
        if (message.matchInfos is { } rooms) Rooms = rooms;
        Heard?.Invoke(message);
    }

    public void Ask(ServerMatchOperation operation, Guid match = default, string? text = null) =>
        client.Send(new ServerMatchMessage { serverMatchOperation = operation, matchId = match, roomName = text });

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
