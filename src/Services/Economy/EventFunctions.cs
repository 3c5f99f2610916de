using Nimbo;

namespace ZarnServices;

[CloudFunctions]
static class EventFunctions
{
    public static FunctionGetNimboEventsResult GetNimboEventsMethod(PlayerCall call, FunctionGetNimboEventsRequest body) =>
        new() { Events = Of(call, body.ByCategory, body.ActiveOnly) };

    public static FunctionGetNimboEventResult GetNimboEventByID(PlayerCall call, FunctionGetNimboEventRequest body) =>
        new()
        {
            Event = Of(call, "", false).Find(one => one.ID == body.EventID)
                ?? throw new Refusal($"There is no event \"{body.EventID}\".", ErrorCode.EVENT_NOT_FOUND),
        };

    /// <summary>Counts the running events.</summary>
    public static FunctionBadgeResult GetEventBadge(PlayerCall call, FunctionGetNimboEventsRequest body) =>
        new() { Count = Of(call, body.ByCategory, true).Count };

    static List<NimboEvent> Of(PlayerCall call, string category, bool runningOnly) =>
        [
            .. EventRuns
                .All(call)
                .Select(run => run.Event)
                .Where(one => (category is "" or EventsData.ALL_CATEGORY || one.Category == category) && (one.IsRunning || !runningOnly)),
        ];
}
