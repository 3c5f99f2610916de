namespace Nimbo;

public enum MatchmakingStatus
{
    None,
    CreateTicket,
    WaitingForPlayers,
    WaitingForMatch,
    Canceled,
    Matched,
}

/// <summary>Finds other players for a match, with one search at a time.</summary>
public interface IMatchmaking
{
    /// <summary>Raised just before <see cref="Status"/> changes.</summary>
    Signal<MatchmakingStatus> OnStatusChanged { get; }

    /// <summary>Raised once for each search that ends in a match.</summary>
    Signal<NimboStartMatchResult> OnMatchStart { get; }

    /// <summary>Queue of the current ticket. Kept after a match, until the next search.</summary>
    string ActiveQueue { get; }

    /// <summary>Current ticket. Kept after a match, until the next search.</summary>
    string ActiveTicketID { get; }

    MatchmakingStatus Status { get; }

    void GetMatchmakingQueuesList(Action<NimboGetMatchmakingListResult>? result);
    void FindMatch(NimboFindMatchRequest request, Action<NimboFindMatchResult>? result);
    void GetMatchmakingQueue(string queueName, Action<NimboGetQueueResult>? result);
    void CancelMatch(string queueName, Action<NimboBaseResult>? result);
    void GetMatch(string queueName, string matchID, Action<NimboGetMatchResult>? result);
}
