namespace ZarnStudios;

/// <summary>
/// The match server's tables. Players join and leave only through <see cref="Enter"/> and <see cref="Remove"/>, which keep the tables
/// consistent.
/// </summary>
[Runtime]
public sealed class MatchBook
{
    public const byte Capacity = 4;

    readonly Dictionary<NetworkConnection, Guid> playerMatches = [];
    readonly Dictionary<Guid, List<NetworkConnection>> matchConnections = [];
    readonly Dictionary<Guid, GamePlayManager.GameModeEnum> modes = [];

    /// <summary>Rooms, and online races that haven't started yet.</summary>
    public Dictionary<Guid, MatchInfo> openMatches { get; } = [];

    /// <summary>Instances of the open world and of the career.</summary>
    public Dictionary<Guid, MatchInfo> openOpenWorldMatches { get; } = [];

    public Dictionary<NetworkConnection, PlayerInfo> playerInfos { get; } = [];
    public List<NetworkConnection> waitingConnections { get; } = [];

    public bool IsInMatch(NetworkConnection player) => playerMatches.ContainsKey(player);

    public Guid MatchOf(NetworkConnection? player) => player is null ? Guid.Empty : playerMatches.GetValueOrDefault(player);

    public IReadOnlyList<NetworkConnection> MembersOf(Guid match) => matchConnections.TryGetValue(match, out var members) ? members : [];

    public bool Exists(Guid match) => matchConnections.ContainsKey(match);

    public bool IsFull(Guid match) => MembersOf(match).Count >= Capacity;

    /// <summary>Returns the name of the match's owner: the player who has been in it longest.</summary>
    public string? OwnerOf(Guid match) => playerInfos[matchConnections[match][0]].playerName;

    public PlayerInfo[] InfosOf(Guid match) => [.. MembersOf(match).Select(member => playerInfos[member])];

    public GamePlayManager.GameModeEnum ModeOf(Guid match) => modes.GetValueOrDefault(match);

    public void Clear()
    {
        playerMatches.Clear();
        matchConnections.Clear();
        modes.Clear();
        openMatches.Clear();
        openOpenWorldMatches.Clear();
        playerInfos.Clear();
        waitingConnections.Clear();
    }

    public void Open(Guid match, GamePlayManager.GameModeEnum mode)
    {
        matchConnections.TryAdd(match, []);
        modes[match] = mode;
    }

    public void Enter(NetworkConnection player, Guid match, string? playfabId, string? name, bool ready)
    {
        Remove(player);
        var members = matchConnections[match];
        members.Add(player);
        playerMatches[player] = match;
        playerInfos[player] = new()
        {
            playfabId = playfabId,
            playerName = name,
            ready = ready,
            matchId = match,
        };
        Count(match);
    }

    /// <summary>Removes a player from their match and returns its ID. The match closes when its last player leaves.</summary>
    public Guid Remove(NetworkConnection player)
    {
        if (!playerMatches.Remove(player, out var match))
            return Guid.Empty;
        matchConnections[match].Remove(player);
        if (playerInfos.TryGetValue(player, out var info))
            playerInfos[player] = info with { ready = false, matchId = Guid.Empty };
        Count(match);
        if (matchConnections[match].Count == 0)
            Close(match);
        return match;
    }

    void Close(Guid match)
    {
        Log.Info($"[CLEANUP] Destroy empty match: {match}");
        matchConnections.Remove(match);
        modes.Remove(match);
        openMatches.Remove(match);
        openOpenWorldMatches.Remove(match);
    }

    /// <summary>Renumbers the players and updates their count.</summary>
    void Count(Guid match)
    {
        var members = matchConnections[match];
        for (var i = 0; i < members.Count; i++)
            playerInfos[members[i]] = playerInfos[members[i]] with { playerIndex = i };
        if (openMatches.TryGetValue(match, out var room))
            openMatches[match] = room with { players = (byte)members.Count };
        if (openOpenWorldMatches.TryGetValue(match, out var world))
            openOpenWorldMatches[match] = world with { players = (byte)members.Count };
    }
}
