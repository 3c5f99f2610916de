namespace Nimbo;

/// <inheritdoc cref="IEventsModule"/>
public sealed class NimboEventsModule : NimboModule, IEventsModule
{
    FabEvents FabEvents = null!;

    /// <summary>Raised when the player clicks an event's race button.</summary>
    public Signal OnRaceClicked { get; } = new();

    protected override void Init() => FabEvents = FabExecuter.Get<FabEvents>();

    public void GetEvents(NimboGetEventsRequest request, Action<NimboGetEventsResult>? result) =>
        FabEvents.GetEventsList(request.ActiveOnly, request.ByCategory).Report(result, (answer, r) => r.Events = answer.Events);

    public void GetEventByID(string eventID, Action<NimboGetEventResult>? result) =>
        FabEvents.GetEventByID(eventID).Report(result, (answer, r) => r.Event = answer.Event);

    public void GetEventsBadge(string category, Action<NimboBadgeResult>? result) =>
        FabEvents.GetEventsBadge(category).Report(result, (answer, r) => r.Count = answer.Count);
}
