namespace ZarnStudios;

/// <summary>Whose a networked car or character is, and how far he has come. Clients learn it from the server.</summary>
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

    /// <summary>Somebody sits in the car.</summary>
    [Synced]
    public bool fulled
    {
        get;
        private set => Set(ref field, value, bit: 32);
    }

    public static class GameEvents
    {
        /// <summary>A player of the same match has left (his name).</summary>
        public static event Action<string>? OnPlayerLeft;

        internal static void Leave(string name) => OnPlayerLeft?.Invoke(name);
    }

    /// <summary>It belongs to the player at this device.</summary>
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

    /// <summary>Does nothing for another match's object.</summary>
    public void SetCarData(string? playfabId, uint netId, Guid matchId)
    {
        if (IsServerActive() && Identity.MatchId == matchId)
            (playfabID, netID, matchID) = (playfabId, netId, matchId);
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
        totalCarProgress = GetComponent<OnlineRacer>()?.Driven is { } driven ? MathF.Min(progress, driven.Most) : progress;
    }

    /// <summary>Only for a car of the same player.</summary>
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
            Log.Warning($"{Sender} wants to mark another player's car.");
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
