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

/// <summary>Looks for people to play with: one search at a time.</summary>
public interface IMatchmaking
{
    /// <summary><see cref="Status"/> still reads the old one.</summary>
    Signal<MatchmakingStatus> OnStatusChanged { get; }

    /// <summary>Once for each search that ends in a match.</summary>
    Signal<NimboStartMatchResult> OnMatchStart { get; }

    /// <summary>The current ticket's queue and id; both stay after a match, until the next search.</summary>
    string ActiveQueue { get; }
    string ActiveTicketID { get; }
    MatchmakingStatus Status { get; }

    void GetMatchmakingQueuesList(Action<NimboGetMatchmakingListResult>? result);
    void FindMatch(NimboFindMatchRequest request, Action<NimboFindMatchResult>? result);
    void GetMatchmakingQueue(string queueName, Action<NimboGetQueueResult>? result);
    void CancelMatch(string queueName, Action<NimboBaseResult>? result);
    void GetMatch(string queueName, string matchID, Action<NimboGetMatchResult>? result);
}
