using Nimbo;

namespace ZarnServices;

[CloudFunctions]
static class MatchmakingFunctions
{
    public static ListMatchmakingQueuesResult GetMatchmakingList(PlayerCall call, FunctionMatchmakingQueueRequest body) =>
        new() { MatchMakingQueues = call.Content.Queues };

    public static GetMatchmakingQueueResult GetMatchmakingQueue(PlayerCall call, FunctionMatchmakingQueueRequest body) =>
        new() { MatchmakingQueue = new Tickets(call).Queue(body.Queue) };

    [ForGameServers]
    public static GetMatchResult GetMatch(PlayerCall call, FunctionMatchRequest body) => new Tickets(call).Match(body.Queue, body.MatchID);
}
