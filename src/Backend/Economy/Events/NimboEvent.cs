namespace Nimbo;

public class NimboEventsCustomData : NimboBaseCustomData;

/// <summary>Something that the backend does at a scheduled time, either once or for a while.</summary>
public sealed class NimboEvent : ICustomData<NimboEventsCustomData>
{
    public string ID = "";

    /// <summary>ID of the current run.</summary>
    public string InstanceID = "";

    public string DisplayName = "";
    public string Description = "";
    public string CronExpression = "";
    public string Category = "";
    public bool IsRunning;
    public DateTime? LastRunTime;
    public DateTime? NextRunTime;
    public DateTime? StartDate;
    public DateTime? EndDate;
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public T? GetCustomData<T>()
        where T : NimboEventsCustomData => CustomData.Read<T>(CustomRawData);
}
