using Nimbo;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>Somebody with an account at a game server, without a game: he only asks and hears.</summary>
sealed class SiegeGuest
{
    readonly GameServerAddress server;
    readonly PlayFabAuthenticationContext account;
    NetworkClient client = new();
    ILine line = null!;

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
        client.Stop(); // Else what he was shown would stay, and slow down those who play in this program.
        (client, IsAccepted, HasAsked, Room) = (new(), false, false, default);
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

    /// <summary>Since he was let in.</summary>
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
        where T : struct => client.Send(record);

    public void AskForPlayer() => client.AskForPlayer();

    /// <summary>A message as it is, whatever stands in it.</summary>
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
