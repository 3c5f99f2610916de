namespace Nimbo;

/// <summary>Reads the events that the backend runs.</summary>
public interface IEventsModule
{
    void GetEvents(NimboGetEventsRequest request, Action<NimboGetEventsResult>? result);
    void GetEventByID(string eventID, Action<NimboGetEventResult>? result);
    void GetEventsBadge(string category, Action<NimboBadgeResult>? result);
}
