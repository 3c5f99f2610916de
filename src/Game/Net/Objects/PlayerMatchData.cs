namespace ZarnStudios;

/// <summary>
/// The player that a networked car or character belongs to, and the car's progress. Clients get this data from the server.
/// </summary>
public sealed partial class PlayerMatchData : NetworkComponent
{
    [Synced]
    public float totalCarProgress
    {
        get;
        private set => Set(ref field, value, bit: 1);
    }

    [Synced]
    public string? playfabID
    {
        get;
        private set => Set(ref field, value, bit: 2);
    }

    [Synced]
    public string? playerName
    {
        get;
        private set => Set(ref field, value, bit: 4);
    }

    [Synced]
    public uint netID
    {
        get;
        private set => Set(ref field, value, bit: 8);
    }

    [Synced]
    public Guid matchID
    {
        get;
        private set => Set(ref field, value, bit: 16);
    }

    /// <summary>Whether the car is marked as occupied.</summary>
    [Synced]
    public bool fulled
    {
        get;
        private set => Set(ref field, value, bit: 32);
    }

    public static class GameEvents
    {
        /// <summary>Raised when a player of the same match leaves. Passes the player's name.</summary>
        public static event Action<string>? OnPlayerLeft;

        internal static void Leave(string name) => OnPlayerLeft?.Invoke(name);
    }

    /// <summary>Whether the object belongs to the player on this machine.</summary>
    public bool IsOwn => !string.IsNullOrEmpty(playfabID) && playfabID == PrefManager._Instance.Alive()?.GetPlayfabID();

    // ---- On the server ----

    public void SetPlayfabID(string? id)
    {
        if (IsServerActive())
            playfabID = id;
    }

    public void SetPlayerName(string? name)
    {
        if (IsServerActive())
            playerName = name;
    }

    /// <summary>Does nothing if the object belongs to another match.</summary>
    public void SetCarData(string? playfabId, uint netId, Guid matchId)
    {
        if (IsServerActive() && Identity.MatchId == matchId)
        {
            playfabID = playfabId;
            netID = netId;
            matchID = matchId;
        }
    }

    public void SetFull(bool value)
    {
        if (IsServerActive())
            fulled = value;
    }

    // ---- From clients ----

    [Command]
    public void CmdUpdateTotalCarProgress([Within(-10_000, 100_000)] float progress)
    {
        if (ToServer(progress))
            return;
        totalCarProgress = GetComponent<OnlineRacer>()?.Driven is { } driven ? MathF.Min(progress, driven.MaxMeters) : progress;
    }

    /// <summary>Marks a car as occupied or free. Only accepted for the player's own car.</summary>
    [Command]
    public void CmdRequestSetCarFull(uint netId, bool full)
    {
        if (ToServer(netId, full))
            return;
        var server = MatchNetworkManager.Instance!.Server;
        if (!server.Spawned.TryGetValue(netId, out var car) || car.GetComponent<PlayerMatchData>() is not { } data)
            Log.Warning("Car bulunamadı");
        else if (data.playfabID == playfabID)
            data.SetFull(full);
        else
            Log.Warning($"{Sender} tried to mark another player's car.");
    }

    // ---- To clients ----

    [ClientCall]
    public void RpcNotifyPlayerJoined(string name)
    {
        if (ToClients(name))
            return;
        if (!IsOwned)
            return;
        Log.Info(name + " senin match'ına katıldı!");
        Events.Common.OtherUserJoined.Call(name);
    }

    [ClientCall]
    public void RpcNotifyPlayerLeft(string name)
    {
        if (ToClients(name))
            return;
        if (!IsOwned)
            return;
        Log.Info(name + " senin match'ından ayrıldı!");
        GameEvents.Leave(name);
    }
}
