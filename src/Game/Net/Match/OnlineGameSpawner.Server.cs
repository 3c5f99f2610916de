namespace ZarnStudios;

/// <remarks>What clients ask of the server.</remarks>
public sealed partial class OnlineGameSpawner
{
    /// <summary>The server's own: a host's client half keeps others.</summary>
    readonly MatchBook book = new();

    internal void OnStartServer()
    {
        book.Clear();
        Network.Server.OnRecord<ServerMatchMessage>(OnServerMatchMessage);
    }

    internal void OnStopServer()
    {
        book.Clear();
        playerCars.Clear();
        matchControllerList.Clear();
    }

    internal void OnServerReady(NetworkConnection conn)
    {
        book.waitingConnections.Add(conn);
        book.playerInfos[conn] = new();
        SendMatchList();
    }

    internal void OnServerDisconnect(NetworkConnection conn)
    {
        foreach (var match in matchControllerList.ToArray())
            if (match) match.OnPlayerDisconnect(conn);
        DestroyCar(conn);
        Leave(conn);
        book.waitingConnections.Remove(conn);
        book.playerInfos.Remove(conn);
    }

    void SendMatchList()
    {
        var list = new ClientMatchMessage { clientMatchOperation = ClientMatchOperation.List, matchInfos = [.. book.openMatches.Values] };
        foreach (var waiting in book.waitingConnections) Network.Server.Send(waiting, list);
    }

    static void Tell(NetworkConnection conn, ClientMatchOperation operation) =>
        Network.Server.Send(conn, new ClientMatchMessage { clientMatchOperation = operation });

    void OnServerMatchMessage(NetworkConnection conn, ServerMatchMessage msg)
    {
        switch (msg.serverMatchOperation)
        {
            case ServerMatchOperation.None: Log.Warning("Missing ServerMatchOperation"); break;
            case ServerMatchOperation.CreateOpenWorld: OnServerOpenWorldCreateMatch(conn, msg.matchId); break;
            case ServerMatchOperation.StartOpenWorld: OnServerStartOpenWorldMatch(conn); break;
            case ServerMatchOperation.SpawnCar: SpawnCar(conn, msg.carItemID ?? ""); break;
            case ServerMatchOperation.Leave:
                Leave(conn);
                Tell(conn, ClientMatchOperation.Departed);
                break;
        }
    }

    void OnServerOpenWorldCreateMatch(NetworkConnection conn, Guid match)
    {
        Log.Info("OnServerOpenWorldCreateMatch : ");
        if (book.IsInMatch(conn) || book.IsFull(match)) return;
        // The career is its player's alone and only on his own host.
        book.Open(match, conn.IsLocal ? Mode : GamePlayManager.GameModeEnum.openworld);
        book.openOpenWorldMatches.TryAdd(match, new() { matchId = match, matchName = "OPENWORLD", maxPlayers = MatchBook.Capacity });
        book.Enter(conn, match, Network.GetPlayfabID(conn), Network.GetName(conn), ready: true);
        Network.Server.Send(conn, new ClientMatchMessage
        {
            clientMatchOperation = ClientMatchOperation.Created,
            matchId = match,
            playerInfos = book.InfosOf(match),
        });
    }

    void Leave(NetworkConnection conn)
    {
        var match = book.Remove(conn);
        if (match == Guid.Empty) return;
        Log.Info("Leave match : " + match);
        var room = new ClientMatchMessage { clientMatchOperation = ClientMatchOperation.UpdateRoom, playerInfos = book.InfosOf(match) };
        foreach (var member in book.MembersOf(match)) Network.Server.Send(member, room);
        if (!book.Exists(match)) DestroyMatch(match);
        SendMatchList();
    }

    static void DestroyMatch(Guid match)
    {
        foreach (var one in Network.Server.Spawned.Values.Where(o => o && o.MatchId == match).ToArray())
            Network.Server.Destroy(one.SceneObject);
    }

    internal void ReturnToLobby(Guid match, NetworkConnection? gone)
    {
        foreach (var member in book.MembersOf(match).ToArray())
        {
            if (member == gone) continue;
            if (member.Player) Network.Server.Destroy(member.Player.SceneObject);
            if (!book.waitingConnections.Contains(member)) book.waitingConnections.Add(member);
            book.Remove(member);
        }
        SendMatchList();
    }
}
