namespace ZarnStudios;

/// <remarks>Players whom the server disconnects: banned ones, and those who have connected again from elsewhere.</remarks>
public sealed partial class MatchNetworkManager
{
    const int BanCheckMilliseconds = 10_000;

    /// <summary>Time for a client to receive the reason before the connection closes.</summary>
    const int GoodbyeMilliseconds = 1000;

    /// <summary>Clients that have been told to leave. The server no longer listens to them.</summary>
    [Runtime]
    readonly HashSet<NetworkConnection> leaving = [];

    /// <summary>Takes a player out of their match at once, and disconnects them after telling them why.</summary>
    async void PutOut(NetworkConnection client, string reason)
    {
        if (!leaving.Add(client))
            return;
        Log.Info($"{client} was disconnected: {reason}");
        OnServerDisconnect(client);
        Server.Destroy(client.Player.Alive()?.SceneObject);
        Server.Send(client, new ClientMatchMessage { clientMatchOperation = ClientMatchOperation.PutOut, message = reason });
        await Delay.Milliseconds(GoodbyeMilliseconds, this);
        leaving.Remove(client);
        client.Disconnect();
    }

    /// <summary>
    /// Disconnects the player's earlier connections, because an account may only play on one. The latest one counts: an earlier one may
    /// have broken unnoticed.
    /// </summary>
    void PutOutEarlier(string player)
    {
        foreach (var earlier in playfabIDMatch.FindAll(one => one.playerPlayfabID == player && !one.conn.IsLocal))
            PutOut(earlier.conn, "You're now playing on another device.");
    }

    /// <summary>
    /// Disconnects banned players. A ban only ends their sessions with the account service, so the game server has to ask the service for
    /// bans.
    /// </summary>
    async void PutOutBanned()
    {
        while (true) // Ends with this object.
        {
            await Delay.Milliseconds(BanCheckMilliseconds, this);
            if (playfabIDMatch.Count == 0 || TitleDataManager.Instance.Alive() is not { } accounts)
                continue;
            var banned = await accounts.FindBanned(playfabIDMatch.Select(static one => one.playerPlayfabID));
            foreach (var one in playfabIDMatch.FindAll(one => banned.Contains(one.playerPlayfabID)))
                PutOut(one.conn, "Your account has been banned.");
        }
    }
}
