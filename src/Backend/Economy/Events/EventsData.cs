namespace Nimbo;

public enum EventDurationType
{
    ONE_SHOT,
    DURABLE,
}

public enum EventExecuteType
{
    MANUAL,
    BY_CRON_EXPRESSION,
}

/// <summary>All events, as stored by the backend.</summary>
public sealed class EventsData
{
    public const string ALL_CATEGORY = "ALL";
    public const string UNDEFINED_CATEGORY = "undefined";
    public const int MinDurationInSeconds = 60;
    public const int DefaultDurationInSeconds = 86400;

    public Categories? Categories;

    /// <summary>IDs are unique.</summary>
    public List<EventMetaData>? EventMetaList;

    public List<EventMetaData> GetMetaList() => EventMetaList ??= [];

    public Dictionary<string, EventMetaData> GetMetaDataAsDictionary() => GetMetaList().ToDictionary(meta => meta.ID);

    /// <summary>Adds a new entry if the ID is unknown.</summary>
    public EventMetaData GetMetaData(string eventID)
    {
        if (GetMetaList().Find(meta => meta.ID == eventID) is { } known)
            return known;
        var made = new EventMetaData { ID = eventID };
        GetMetaList().Add(made);
        return made;
    }

    public void RemoveEvent(string eventID)
    {
        if (GetMetaList().FindIndex(meta => meta.ID == eventID) is >= 0 and var index)
            EventMetaList!.RemoveAt(index);
    }

    /// <summary>Replaces the entry with the same ID. Does nothing if there is none.</summary>
    public void ApplyMetaData(EventMetaData metaData)
    {
        if (metaData.ID.Length > 0 && GetMetaList().FindIndex(meta => meta.ID == metaData.ID) is >= 0 and var index)
            EventMetaList![index] = metaData;
    }

    public void SetCategories(Categories categories) => Categories = categories;

    public List<string> GetCategories() => [ALL_CATEGORY, .. CategoryNames];

    public List<string> GetCategoriesToSelect() => [UNDEFINED_CATEGORY, .. CategoryNames];

    List<string> CategoryNames => (Categories ??= new()).List ??= [];
}
