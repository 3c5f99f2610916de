using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace ZarnStudios;

/// <remarks>Rooms and online races, from their creation to their start.</remarks>
public sealed partial class OnlineGameSpawner
{
    /// <summary>Shown to who waits; the server starts a second earlier.</summary>
    const int ShownStartDelay = 41, StartDelay = 40;

    const int LongestRoomName = 40;

    /// <summary>The id of a room, by its number.</summary>
    public static Guid GenerateMatchId(Guid baseId, int number) =>
        new(MD5.HashData(Encoding.UTF8.GetBytes(string.Create(CultureInfo.InvariantCulture, $"{baseId}_{number}"))));

    void OnServerCreateMatch(NetworkConnection conn, string? name)
    {
        if (book.IsInMatch(conn)) return;
        if (name?.Length > LongestRoomName) name = name[..LongestRoomName];
        Log.Info("RoomName : " + name);
        Guid match;
        do match = GenerateMatchId(StoryWorld, Game.Random.Next(500, 3000));
        while (book.Exists(match));
        if (string.IsNullOrEmpty(name)) name = "Room" + Game.Random.Next(100, 2000);
        Open(conn, match, GamePlayManager.GameModeEnum.custom, new() { matchId = match, matchName = name });
    }

    void Open(NetworkConnection conn, Guid match, GamePlayManager.GameModeEnum mode, MatchInfo info)
    {
        book.Open(match, mode);
        book.openMatches[match] = info with { maxPlayers = MatchBook.Capacity };
        book.Enter(conn, match, Network.GetPlayfabID(conn), Network.GetName(conn), ready: true);
        TellEntered(conn, ClientMatchOperation.Created, match);
        SendMatchList();
    }

    /// <summary>Into a room: its world opens at once.</summary>
    void Join(NetworkConnection conn, Guid match)
    {
        if (!CanEnter(conn, match, GamePlayManager.GameModeEnum.custom)) return;
        book.Enter(conn, match, Network.GetPlayfabID(conn), Network.GetName(conn), ready: false);
        TellEntered(conn, ClientMatchOperation.Joined, match);
        TellMembers(match);
        SendMatchList();
        BringIn(conn, match);
    }

    bool CanEnter(NetworkConnection conn, Guid match, GamePlayManager.GameModeEnum mode)
    {
        var can = !book.IsInMatch(conn) && book.Exists(match) && book.ModeOf(match) == mode && !book.IsFull(match);
        if (!can) Log.Info($"{conn} can't join match {match}.");
        return can;
    }

    // ---- Online races ----

    /// <summary>The first one with a free place, else a new one.</summary>
    void OnServerCreateOnlineRaceMatch(NetworkConnection conn)
    {
        if (book.IsInMatch(conn)) return;
        foreach (var (race, _) in book.openMatches)
            if (book.ModeOf(race) == GamePlayManager.GameModeEnum.onlineRace && !book.IsFull(race))
            {
                JoinOnlineRace(conn, race);
                return;
            }
        var match = NewId();
        Open(conn, match, GamePlayManager.GameModeEnum.onlineRace, new()
        {
            matchId = match,
            startDelaySeconds = ShownStartDelay,
            createdAt = Game.Current.Clock.UtcNow,
        });
        StartInTime(match);
    }

    /// <summary>Repeatable, as all chance of the game.</summary>
    static Guid NewId()
    {
        Span<byte> bytes = stackalloc byte[16];
        Game.Random.NextBytes(bytes);
        return new(bytes);
    }

    void JoinOnlineRace(NetworkConnection conn, Guid match)
    {
        if (!CanEnter(conn, match, GamePlayManager.GameModeEnum.onlineRace) || !book.openMatches.ContainsKey(match)) return;
        book.Enter(conn, match, Network.GetPlayfabID(conn), Network.GetName(conn), ready: false);
        SendMatchList();
        TellEntered(conn, ClientMatchOperation.JoinedOnlineRace, match);
        TellMembers(match);
    }

    /// <summary>Of an online race, until it starts; 0 for everything else.</summary>
    int RemainingSeconds(Guid match) => book.openMatches.TryGetValue(match, out var info) && info.startDelaySeconds > 0
        ? info.startDelaySeconds - (int)(Game.Current.Clock.UtcNow - info.createdAt).TotalSeconds : 0;

    /// <summary>Each race has a timer of its own; one that was started by hand, or is gone, isn't started again.</summary>
    async void StartInTime(Guid match)
    {
        await Delay.Milliseconds(StartDelay * 1000, this);
        if (book.openMatches.ContainsKey(match) && book.MembersOf(match) is [var first, ..]) StartRoom(first);
    }

    // ---- Starting ----

    /// <summary>Rooms stay listed: others may still come in. A race doesn't wait for anybody.</summary>
    void StartRoom(NetworkConnection conn)
    {
        var match = book.MatchOf(conn);
        if (!book.openMatches.ContainsKey(match) || ControllerOf(match) is not null) return;
        Log.Info("OnServerStartMatch : match ID :" + match);
        MakeController(match);
        if (book.ModeOf(match) == GamePlayManager.GameModeEnum.onlineRace) book.openMatches.Remove(match);
        foreach (var member in book.MembersOf(match)) BringIn(member, match);
        SendMatchList();
    }

    void OnServerCancelMatch(NetworkConnection conn)
    {
        var match = book.MatchOf(conn);
        if (match == Guid.Empty) return;
        Tell(conn, ClientMatchOperation.Cancelled);
        ReturnToLobby(match);
    }

    void OnServerPlayerReady(NetworkConnection conn)
    {
        var match = book.MatchOf(conn);
        if (match == Guid.Empty) return;
        book.playerInfos[conn] = book.playerInfos[conn] with { ready = !book.playerInfos[conn].ready };
        TellMembers(match);
    }
}
