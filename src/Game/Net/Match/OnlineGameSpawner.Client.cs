namespace ZarnStudios;

/// <remarks>What the server tells this player.</remarks>
public sealed partial class OnlineGameSpawner
{
    /// <summary>Rooms and races as the lobby lists them.</summary>
    [Runtime] public Dictionary<Guid, MatchInfo> openMatches = [];
    /// <summary>The room that this player has opened, and the one that he has joined.</summary>
    [Runtime] public Guid localPlayerMatch, localJoinedMatch;
    [Runtime] public PlayerInfo[] roomPlayers = [];

    internal void OnStartClient()
    {
        var client = Network.Client;
        client.OnRecord<ClientMatchMessage>(OnClientMatchMessage);
        client.OnRecord<OpenWorldAssignMessage>(assigned => Ask(ServerMatchOperation.JoinOpenWorld, assigned.matchId));
        client.OnRecord<OpenWorldCreateMessage>(created =>
        {
            Ask(ServerMatchOperation.CreateOpenWorld, created.matchId);
            Ask(ServerMatchOperation.StartOpenWorld);
        });
        client.OnRecord<MatchNetworkManager.CustomizeMessageForPlayer>(static _ => { });
        ForgetRooms();
    }

    internal void OnStopClient() => ForgetRooms();

    void ForgetRooms()
    {
        openMatches.Clear();
        (localPlayerMatch, localJoinedMatch, roomPlayers) = (default, default, []);
    }

    void OnClientMatchMessage(ClientMatchMessage msg)
    {
        switch (msg.clientMatchOperation)
        {
            case ClientMatchOperation.None: Log.Warning("Missing ClientMatchOperation"); break;
            case ClientMatchOperation.List:
                openMatches = (msg.matchInfos ?? []).ToDictionary(room => room.matchId);
                break;
            case ClientMatchOperation.Created: (localPlayerMatch, roomPlayers) = (msg.matchId, msg.playerInfos ?? []); break;
            case ClientMatchOperation.Joined: (localJoinedMatch, roomPlayers) = (msg.matchId, msg.playerInfos ?? []); break;
            case ClientMatchOperation.JoinedOnlineRace:
                (localJoinedMatch, roomPlayers) = (msg.matchId, msg.playerInfos ?? []);
                Log.Info("Remaining Time : " + msg.remainingTime);
                break;
            case ClientMatchOperation.UpdateRoom: roomPlayers = msg.playerInfos ?? []; break;
            case ClientMatchOperation.Cancelled: localPlayerMatch = default; break;
            case ClientMatchOperation.Departed: localJoinedMatch = default; break;
            case ClientMatchOperation.Started or ClientMatchOperation.OpenWorld: StartOpenWorld(); break;
            case ClientMatchOperation.ChatMessage: Log.Info($"{msg.playerInfos?[0].playerName}: {msg.message}"); break;
        }
    }

    /// <summary>The garage gives way to the game world.</summary>
    public void StartOpenWorld()
    {
        if (SoundManager.Instance) SoundManager.Instance.StartGame();
        if (GamePlayUIManager.Instance) GamePlayUIManager.Instance.StartGame();
        if (EnvironmentManager.Instance) EnvironmentManager.Instance.StartGame();
        if (CarManager.Instance) CarManager.Instance.StartGame();
        Events.UIGamePlay.OpenWorldStarted.Call();
    }

    internal void OnMatchEnded() => (localPlayerMatch, localJoinedMatch) = (default, default);
}
