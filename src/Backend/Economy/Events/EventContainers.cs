namespace Nimbo;

/// <summary>
/// An action that the backend performs for an event, a task or a level. Its content is JSON, in a format that depends on the type.
/// </summary>
public abstract class EventRecord<TKind>
    where TKind : struct, Enum
{
    public TKind EventType;
    public string ContentBodyRaw = "";

    public string GetRawData() => ContentBodyRaw.Length > 0 ? ContentBodyRaw : JsonPlugin.EMPTY_JSON;

    public void SaveContent(object data) => ContentBodyRaw = JsonPlugin.ToJson(data);

    public T GetContent<T>() => JsonPlugin.FromJson<T>(GetRawData());
}

public abstract class EventContainer<TEvent, TSelf>
    where TEvent : class
    where TSelf : EventContainer<TEvent, TSelf>
{
    public List<TEvent>? Events;

    public void AddEvent(TEvent e) => (Events ??= []).Add(e);

    public void RemoveEvent(TEvent e)
    {
        if (Events?.Remove(e) == true)
            Events.TrimExcess();
    }

    public bool IsEmpty() => Events is not { Count: > 0 };

    /// <summary>Appends the events of the other container and returns this one. If this one has no list, returns the other.</summary>
    public TSelf Merge(TSelf? other)
    {
        if (other?.Events is null)
            return (TSelf)this;
        if (Events is null)
            return other;
        Events = [.. Events, .. other.Events];
        return (TSelf)this;
    }
}

public enum ProfileEventType
{
    SET_CUSTOM_DATA,
    UPDATE_STATISTIC_VALUE,
    ADD_STATISTIC_VALUE,
    GRANT_SPECIAL_OFFER,
    EXECUTE_FUNCTION,
    ADD_ACHIEVEMENT_POINT,
    GRANT_CALENDAR_INSTANCE,
    SEND_NOTIFICATION,
    GRANT_AVATAR,
    CONVERT_STATISTIC_TO_EXP,
}

public enum ClanEventType
{
    SET_CUSTOM_DATA,
    UPDATE_STATISTIC_VALUE,
    ADD_STATISTIC_VALUE,
    EXECUTE_FUNCTION,
}

public class ProfileEvent : EventRecord<ProfileEventType>;

public class ClanEvent : EventRecord<ClanEventType>;

public sealed class ProfileEventContainer : EventContainer<ProfileEvent, ProfileEventContainer>;

public sealed class ClanEventContainer : EventContainer<ClanEvent, ClanEventContainer>;
