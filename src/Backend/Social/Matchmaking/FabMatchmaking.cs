/*
 * Builds matchmaking calls along two routes: cloud functions for looking up queues and matches,
 * and direct PlayFab client calls for tickets. A search starts with CreateTicket, whose ticket ID
 * is then passed to GetMatchmakingTicket to follow its status. Once the ticket holds a match ID,
 * GetFoundMatch loads that match. No ticket or match is remembered here, so callers must keep the
 * IDs and the queue name that goes with them.
 */
namespace Nimbo;

/// <summary>Backend calls for matchmaking queues, tickets, and matches.</summary>
public sealed class FabMatchmaking : FabExecuter
{
    /// <summary>
    /// Leaves Queue at its default, since the list isn't limited to one queue.
    /// </summary>
    public BackendCall<ListMatchmakingQueuesResult> GetMatchmakingList() =>
        BackendCall.ToFunction<ListMatchmakingQueuesResult>(AzureFunctions.GetMatchmakingList, new FunctionMatchmakingQueueRequest());

    public BackendCall<GetMatchmakingQueueResult> GetQueue(string queueName) =>
        BackendCall.ToFunction<GetMatchmakingQueueResult>(
            AzureFunctions.GetMatchmakingQueue,
            new FunctionMatchmakingQueueRequest { Queue = queueName }
        );

    /// <summary>
    /// Goes through a cloud function and has no setting for member attributes. GetFoundMatch asks
    /// PlayFab directly and requests them.
    /// </summary>
    public BackendCall<GetMatchResult> GetMatch(string queueName, string matchID) =>
        BackendCall.ToFunction<GetMatchResult>(AzureFunctions.GetMatch, new FunctionMatchRequest { Queue = queueName, MatchID = matchID });

    // ---- Direct service calls, without cloud functions ----

    public BackendCall<CreateMatchmakingTicketResult> CreateTicket(
        string queueName,
        int waitSeconds,
        string entityID,
        List<EntityKey>? members,
        NimboPlayerAttributes attributes
    ) =>
        BackendCall.ToClient<CreateMatchmakingTicketRequest, CreateMatchmakingTicketResult>(
            PlayFabMultiplayerAPI.CreateMatchmakingTicket,
            new()
            {
                Creator = new()
                {
                    Entity = Player(entityID),
                    Attributes = new() { EscapedDataObject = JsonPlugin.ToJson(attributes) },
                },
                QueueName = queueName,
                MembersToMatchWith = members,
                GiveUpAfterSeconds = waitSeconds,
            }
        );

    /// <summary>
    /// Reads the status once. Following a search takes repeated calls with the same queue and
    /// ticket ID.
    /// </summary>
    public BackendCall<GetMatchmakingTicketResult> GetMatchmakingTicket(string queueName, string ticketID) =>
        BackendCall.ToClient<GetMatchmakingTicketRequest, GetMatchmakingTicketResult>(
            PlayFabMultiplayerAPI.GetMatchmakingTicket,
            new() { QueueName = queueName, TicketId = ticketID }
        );

    /// <summary>Gets a match, including the attributes from the members' tickets.</summary>
    public BackendCall<GetMatchResult> GetFoundMatch(string queueName, string matchID) =>
        BackendCall.ToClient<GetMatchRequest, GetMatchResult>(
            PlayFabMultiplayerAPI.GetMatch,
            new()
            {
                QueueName = queueName,
                MatchId = matchID,
                ReturnMemberAttributes = true,
            }
        );

    /// <summary>
    /// Needs no ticket ID, because it cancels all of the player's tickets in this one queue.
    /// Tickets in other queues stay.
    /// </summary>
    public BackendCall<EmptyResponse> CancelMatchForPlayer(string queueName, string entityID) =>
        BackendCall.ToClient<CancelAllMatchmakingTicketsForPlayerRequest, EmptyResponse>(
            PlayFabMultiplayerAPI.CancelAllMatchmakingTicketsForPlayer,
            new() { QueueName = queueName, Entity = Player(entityID) }
        );

    /// <summary>
    /// PlayFab identifies an entity by ID and type together, so both ticket creation and cancelling
    /// build the key here and name the same player.
    /// </summary>
    static EntityKey Player(string entityID) => new() { Id = entityID, Type = NimboConstants.EntityPlayerType };
}
