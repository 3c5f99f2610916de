namespace Nimbo;

/// <summary>Creates the requests about server events.</summary>
public sealed class FabEvents : FabExecuter
{
    public BackendCall<FunctionGetNimboEventsResult> GetEventsList(bool activeonly, string specificCategory) =>
        BackendCall.ToFunction<FunctionGetNimboEventsResult>(
            AzureFunctions.GetNimboEventsMethod,
            new FunctionGetNimboEventsRequest { ActiveOnly = activeonly, ByCategory = specificCategory }
        );

    public BackendCall<FunctionGetNimboEventResult> GetEventByID(string eventID) =>
        BackendCall.ToFunction<FunctionGetNimboEventResult>(
            AzureFunctions.GetNimboEventByID,
            new FunctionGetNimboEventRequest { EventID = eventID }
        );

    public BackendCall<FunctionBadgeResult> GetEventsBadge(string category) =>
        BackendCall.ToFunction<FunctionBadgeResult>(
            AzureFunctions.GetEventBadge,
            new FunctionGetNimboEventsRequest { ByCategory = category }
        );
}
